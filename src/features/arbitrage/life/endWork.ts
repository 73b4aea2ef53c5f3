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

/** Goes on only while the bot's coins can move; else it says why they can't, and closes the sheet that asked for it. */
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

/** `whenCoinsMove` for a question that follows: it isn't asked once people have gone to another page. */
const toAsk = (bot: ArbitrageBot, desk: Desk): Observable<void> => whenCoinsMove(bot, desk).pipe(whilePageIsSeen());

/** What a bot has done of the change that it is at. Coin-margined bots only count contracts. */
function doneSoFar(bot: ArbitrageBot, isAdding: boolean, $st: Desk['$st']): string {
  if (!isUsdtMargined(bot)) return $st(isAdding ? 'cmfsa_add_interrupt' : 'cmfsa_reduce_interrupt');
  if (!isAdding)
    return $st('fsa_order_reduce_position_interrupt', { current: leftToReduce(bot), base: bot.baseDisplay });
  const added = addedAmount(bot);
  if (added.isZero()) return $st('fsa_order_add_position_interrupt_none');
  const current = amountText(added, bot.quote, { unit: false });
  return $st('fsa_order_add_position_interrupt', { current, quote: bot.quote });
}

/** Ends what the bot does to its position where it is. One that has a position runs on. */
export function interruptArbitrage(bot: ArbitrageBot, desk: Desk): void {
  const { api, $st } = desk;
  toAsk(bot, desk).subscribe(() => {
    const change = changeOf(bot);
    // A bot that still opens its position has none to run on with: it can only be stopped.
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

/** Closes the bot for good, also in the middle of a change. */
export function stopArbitrage(bot: ArbitrageBot, desk: Desk): void {
  toAsk(bot, desk).subscribe(() => openCloseSheet(bot, desk));
}
