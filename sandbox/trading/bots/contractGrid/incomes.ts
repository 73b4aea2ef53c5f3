/*
 * Turns the cashflows of a bot's account into one page of income records. Each cashflow must pass
 * a filter by type and one by trend, and paging comes last, so it counts only the records that
 * passed.
 */
import { FuturePositionSide, FuturesCashflowType } from '@/lib/futures/wireFutures';
import type { WireBotIncome } from '@/lib/trade/wireFuturesGrid';
import { tokenPage } from '../../../pages';
import type { Call } from '../../../service';
import type { ContractBot } from './ContractBot';

const PAGE = 20;
const NAMES: Partial<Record<FuturesCashflowType, string>> = {
  [FuturesCashflowType.FUNDING_FEE]: 'funding_fee',
  [FuturesCashflowType.TRADING_FEE]: 'trading_fee',
  [FuturesCashflowType.POSITION_SETTLEMENT]: 'realized_profit',
  [FuturesCashflowType.LIQUIDATION_FEE]: 'liquidation_fee',
};
const TRENDS: Partial<Record<FuturePositionSide, string>> = {
  [FuturePositionSide.LONG]: 'long',
  [FuturePositionSide.SHORT]: 'short',
};

/** Money that the position has brought and cost, the latest first: funding fees, unless another type is asked for. */
export function incomePage({ account }: ContractBot, { income_type: wanted, trend, page_token }: Call['query']) {
  const incomes = account.purse.cashflows.flatMap(({ type, position, amount, coin, at }): WireBotIncome[] => {
    const name = NAMES[type];
    // A type without an entry in `NAMES` is left out, and an empty `income_type` counts as none.
    if (!name || name !== (wanted || NAMES.FUNDING_FEE)) return [];
    const side = position && TRENDS[position.side];
    // Cashflows without a long or short side pass, whatever trend is asked for.
    if (trend && side && side !== trend) return [];
    return [
      {
        income_type: name,
        ...(side && { trend: side }),
        amount: amount.toString(),
        coin,
        timestamp: Math.floor(at / 1000),
      },
    ];
  });
  // `flatMap` has made a new array, so reversing in place leaves the account's own list as it was.
  return tokenPage(incomes.reverse(), page_token, PAGE, (income) => income);
}
