import { EMPTY, type Observable, of, switchMap } from 'rxjs';
import { whilePageIsSeen } from '@/core/navigation/navigate';
import { type Desk, sendChange } from '@/features/bots';
import { checkCoinsTransferInfo } from '@/lib/bot-trading/arbitrage/marketChecks';
import { amountText } from '@/lib/common/figures';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastBottom } from '@/ui/overlays/toast';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { type ArbitrageBot, changeOf, isUsdtMargined } from '../arbitrageBot';
import { addedAmount, leftToReduce } from '../arbitrageWork';
import { openCloseSheet } from './FSACloseSheet';

/** Emits once if the bot's coins can move. If they can't, it closes the open sheet and tells the user why. */
export function whenCoinsMove(bot: ArbitrageBot, { api, sheet, $st }: Desk): Observable<void> {
  const closed = $st('fsa_cancel_error_50', { symbol: `${bot.baseDisplay}/${bot.quote}` });
  return ProgressHud.during(checkCoinsTransferInfo(api, bot, $st, closed)).pipe(
    switchMap(({ result, message }) => {
      if (result) return of(undefined);
      sheet.dismissAll();
      toastBottom(message);
      return EMPTY;
    }),
  );
}

/** Like `whenCoinsMove`, but for a question that follows: nothing is emitted once the user has gone to another page. */
const toAsk = (bot: ArbitrageBot, desk: Desk): Observable<void> => whenCoinsMove(bot, desk).pipe(whilePageIsSeen());

/** Text that says how much of its current change a bot has done. For coin-margined bots it has no amount. */
function doneSoFar(bot: ArbitrageBot, isAdding: boolean, $st: Desk['$st']): string {
  if (!isUsdtMargined(bot)) return $st(isAdding ? 'cmfsa_add_interrupt' : 'cmfsa_reduce_interrupt');
  if (!isAdding)
    return $st('fsa_order_reduce_position_interrupt', { current: leftToReduce(bot), base: bot.baseDisplay });
  const added = addedAmount(bot);
  if (added.isZero()) return $st('fsa_order_add_position_interrupt_none');
  const current = amountText(added, bot.quote, { unit: false });
  return $st('fsa_order_add_position_interrupt', { current, quote: bot.quote });
}

/**
 * Asks, then interrupts the change that the bot is making to its position. The bot runs on with the position that it
 * has.
 */
export function interruptArbitrage(bot: ArbitrageBot, desk: Desk): void {
  const { api, $st } = desk;
  toAsk(bot, desk).subscribe(() => {
    const change = changeOf(bot);
    // A bot that still opens its position has nothing to run on with: it can only be stopped.
    if (change === 'open') openCloseSheet(bot, desk);
    if (change !== 'add' && change !== 'reduce') return;
    commonAlertShow({
      title: $st('fsa_interrupt_title'),
      content: doneSoFar(bot, change === 'add', $st),
      cancelTitle: $st('dw_attention_next'),
      confirmTitle: $st('fsa_interrupt'),
      confirmActon: () => sendChange(api.interruptFsaAdjustPosition(bot.orderType, bot.id), 'fsa_interrupted', desk),
    });
  });
}

/** Stops the bot for good, also in the middle of a change. */
export function stopArbitrage(bot: ArbitrageBot, desk: Desk): void {
  toAsk(bot, desk).subscribe(() => openCloseSheet(bot, desk));
}
