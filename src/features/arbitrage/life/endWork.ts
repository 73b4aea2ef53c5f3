import { EMPTY, type Observable, of, switchMap } from 'rxjs';
import { cancelSingleOrder, type Desk, sendChange } from '@/features/bots';
import { checkCoinsTransferInfo } from '@/lib/bot-trading/arbitrage/marketChecks';
import { amountText } from '@/lib/common/figures';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastBottom } from '@/ui/overlays/toast';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { type ArbitrageBot, changeOf, isUsdtMargined } from '../arbitrageBot';
import { addedAmount, leftToReduce, openedPercent } from '../arbitrageWork';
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

/**
 * A bot that hasn't opened yet has nothing to run on with. What it has bought is sold as at any other end: with its own
 * limit it could wait for days, and hold back all of the investment.
 */
function stopOpening(bot: ArbitrageBot, desk: Desk): void {
  const { $st } = desk;
  if (openedPercent(bot).gt(0)) {
    openCloseSheet(bot, desk);
    return;
  }
  commonAlertShow({
    title: $st('grid_pro_confirm'),
    content: $st('fsa_opening_position_cancel_none'),
    cancelTitle: $st('bot_keep_running'),
    confirmTitle: $st('grid_pro_stop'),
    confirmActon: () => cancelSingleOrder(bot, desk, true),
  });
}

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
  whenCoinsMove(bot, desk).subscribe(() => {
    const change = changeOf(bot);
    if (change === 'open') stopOpening(bot, desk);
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
  whenCoinsMove(bot, desk).subscribe(() => {
    if (changeOf(bot) === 'open') stopOpening(bot, desk);
    else openCloseSheet(bot, desk);
  });
}
