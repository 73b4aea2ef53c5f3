import { useStr } from '@/core/i18n/useTranslators';
import { BotStateView } from '@/features/bots';
import { gridWork } from '../../gridWork';
import { triggerText } from '../../triggerText';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';

/** Stands in place of the orders: tells what the grid does or waits for, or how it ended. */
export function GridStateView() {
  const $st = useStr();
  const { bot } = useOrderDetailEnv();
  return (
    <BotStateView bot={bot} work={gridWork(bot, $st)} trigger={triggerText(bot, $st)} testID={gridDetailIds.state} />
  );
}
