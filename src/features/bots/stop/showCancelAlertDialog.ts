/*
 * Asks the user to confirm a stop, in words that depend on the state of the bot's market. That
 * state is fetched first: a market that forbids the stop ends in a toast, and other states lead to
 * the question.
 */
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { SymbolStatus } from '@/lib/trade/wireFunds';
import { toast } from '@/ui/overlays/toast';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import type { Desk } from '../BotKind';
import { cancelSingleOrder } from './cancelSingleOrder';
import { marketOfBot } from './marketOfBot';

/** Stops a bot that gives its coins back as they are, after a question. */
export function showCancelAlertDialog(bot: BotOrder, desk: Desk, text = desk.$st('cancel_order_desc')): void {
  const { $st } = desk;
  const { baseDisplay, quote } = bot;
  // After 3000 ms without an answer `marketOfBot` reports a normal market, so a slow check still
  // leads to the question.
  marketOfBot(bot, desk).subscribe(({ status }) => {
    if (status === SymbolStatus.MaintainedAndForbidden) {
      toast($st('bot_cancel_error_50', { symbol: `${baseDisplay}/${quote}` }));
      return;
    }
    // Here the maintenance warning replaces the caller's `text`.
    const isMaintained = status === SymbolStatus.MaintainedWithoutForbidden;
    commonAlertShow({
      title: $st(isMaintained ? 'fsa_order_operation_close_order' : 'cancel_order_title'),
      content: isMaintained ? $st('grid_pro_order_cancel_double_check_content', { base: baseDisplay, quote }) : text,
      cancelTitle: $st('bot_keep_running'),
      confirmTitle: $st('grid_pro_stop'),
      confirmActon: () => cancelSingleOrder(bot, desk, false),
    });
  });
}
