import { useStr } from '@/core/i18n/useTranslators';
import { BotStateView, conditionText } from '@/features/bots';
import { martingaleWork } from '../../martingaleWork';
import { useMartingaleDetail } from '../martingaleDetail';
import { martingaleDetailIds } from '../testIds';

/** Stands in place of a round: tells what the bot waits for before its first round, or how the bot ended. */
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
