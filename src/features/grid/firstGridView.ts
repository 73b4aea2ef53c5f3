/*
 * Takes over the shared grid view and sets only how a bot is checked for recovery.
 */
import type { BotView } from '@/features/bots';
import { RetryOrderUtils } from '@/lib/bot-trading/RetryOrderUtils';
import view from './gridView';
import type { PairGridType } from './pairGrid';

const firstView: BotView<PairGridType> = {
  ...view,
  // Must stay after the spread, or a mayRecover of the shared view would win.
  mayRecover: (bot, { api, $st }) => RetryOrderUtils.checkGridOrderRestore(bot, api, $st),
};

export default firstView;
