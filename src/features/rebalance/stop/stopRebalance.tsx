import { cancelSingleOrder, type Desk, isWaiting } from '@/features/bots';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { nameOf, type Rebalance } from '../rebalanceBot';
import { CloseRebalanceSheet } from './CloseRebalanceSheet';

/**
 * Stops a portfolio for good, and its coins are sold or returned. If the bot hasn't bought anything, one confirmation
 * is enough.
 */
export function stopRebalance(bot: Rebalance, desk: Desk): void {
  const { $st, sheet } = desk;
  const stop = (converts: boolean) => cancelSingleOrder(bot, desk, converts);
  if (!isWaiting(bot)) {
    sheet.present(StackBottomSheetType.custom, <CloseRebalanceSheet bot={bot} onConfirm={stop} />);
    return;
  }
  commonAlertShow({
    title: $st('grid_pro_confirm'),
    content: $st('sr_condition_cancel_content', { coins: nameOf(bot) }),
    cancelTitle: $st('bot_keep_running'),
    confirmTitle: $st('grid_pro_stop'),
    confirmActon: () => stop(false),
  });
}
