/*
 * Stops a grid bot through one of three cancel flows. The order type is checked before the
 * funding, so a bot enters just the first flow that fits.
 */
import { map, timeout } from 'rxjs';
import { type Desk, gridOrderCancel, showCancelAlertDialog } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { loanDebt } from './loanDebt';
import { stopTrialFundGrid } from './operations/stopTrialFundGrid';
import { borrows, coinsOf, hasLoan, isFromTrialFund, type PairGrid } from './pairGrid';

const PATIENCE = 5000;

/**
 * Fails with a timeout error if no answer comes within 5000 ms, so the wait for the debt has an
 * end.
 */
const debtOf = ({ id }: PairGrid, { api }: Desk) =>
  api.requestLoanRecords(id, 1, 1).pipe(timeout(PATIENCE), map(loanDebt));

export function stopGrid(bot: PairGrid, desk: Desk): void {
  // The first grids give back the coins that they have.
  if (bot.orderType === ExchangeOrderType.grid) {
    showCancelAlertDialog(bot, desk);
    return;
  }
  if (isFromTrialFund(bot)) {
    stopTrialFundGrid(bot, desk);
    return;
  }
  gridOrderCancel(bot, coinsOf(bot), desk, {
    needsMarket: borrows(bot),
    debt: hasLoan(bot) ? debtOf(bot, desk) : undefined,
  });
}
