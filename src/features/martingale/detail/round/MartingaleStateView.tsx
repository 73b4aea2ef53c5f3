import { useStr } from '@/core/i18n/useTranslators';
import { BotStateView, conditionText } from '@/features/bots';
import { martingaleWork } from '../../martingaleWork';
import { useMartingaleDetail } from '../martingaleDetail';
import { martingaleDetailIds } from '../testIds';

/** In place of a round: what the bot waits for before its first one, or how it ended. */
export function MartingaleStateView() {
  const $st = useStr();
  const { bot, coin } = useMartingaleDetail();
  return (
    <BotStateView
      bot={bot}
      work={martingaleWork(bot, $st)}
      trigger={conditionText(bot, coin, $st)}
      testID={martingaleDetailIds.state}
    />
  );
}
