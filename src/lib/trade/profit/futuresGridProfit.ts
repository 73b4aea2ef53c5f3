import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { FuturesGridRecord, HedgeGridRecord, HedgeHalfRecord } from '../orderModel/futuresGrid';
import { GridFuturesInvestmentFrom } from '../wireBotSettings';
import { OrderClosedReason, OrderInnerStatus } from '../wireOrderStates';
import { writeFigures } from './gridProfit';
import { guardedPercentOf, percentOf } from './percent';

type FuturesRecord = FuturesGridRecord | HedgeHalfRecord;

/**
 * Whether a futures grid has traded. One that hasn't started, or that ended before it could lock its funds, has neither
 * gained nor lost.
 */
const hasTraded = (
  record: FuturesRecord,
  innerStatus: string | undefined,
  isRunning: boolean,
  msg: string | undefined,
) =>
  isRunning
    ? !record.isConditionAndNotTriggered &&
      innerStatus !== OrderInnerStatus.lockCurrency &&
      innerStatus !== OrderInnerStatus.prepare
    : msg !== OrderClosedReason.notEnoughBalanceWhenLock;

/**
 * Amount that the bot would give back at this price, or gave back at its end. Nothing for a running bot without a
 * price.
 */
function worthOf(record: FuturesRecord, price: number, isRunning: boolean): SafeDecimal | undefined {
  if (isRunning) {
    const gained = new SafeDecimal(price).sub(record.position_open_price).mul(record.position);
    return price ? gained.add(record.margin_balance) : undefined;
  }
  if ('investment_from' in record && record.investment_from === GridFuturesInvestmentFrom.FUTURE_GRID_BONUS) {
    return new SafeDecimal(record.quote_amount_before_sell);
  }
  return new SafeDecimal(record.unlock_quote_amount).add(record.quote_amount_sell);
}

function writeFuturesFigures(
  record: FuturesRecord,
  worth: SafeDecimal | undefined,
  invested: SafeDecimal,
  grid: SafeDecimal,
): void {
  const total = worth?.sub(invested) ?? new SafeDecimal(record.totalProfit);
  writeFigures(record, total, grid, total.sub(grid));
  record.total_profit_percentage = guardedPercentOf(total.add(record.profitWithdrawn), record.totalCost);
  record.grid_profit_percentage = guardedPercentOf(grid.add(record.profitWithdrawn), record.totalCost);
}

export function _calcGridV4FuturesProfit(
  record: FuturesGridRecord,
  innerStatus: string | undefined,
  price: number,
  isRunning: boolean,
  msg: string | undefined,
): FuturesGridRecord {
  record.latestPrice = price;
  const invested = new SafeDecimal(record.quote_investment).add(record.extra_margin);
  const worth = hasTraded(record, innerStatus, isRunning, msg) ? worthOf(record, price, isRunning) : invested;
  const grid = new SafeDecimal(record.gridProfitOriginal).sub(record.profitWithdrawn).sub(record.profitReinvest);
  writeFuturesFigures(record, worth, invested, grid);
  return record;
}

/** Fills in the profit of one half of a hedge grid. Extra margin belongs to the whole bot. */
export function _calcGridV4FuturesHedgeGridTrendProfit(
  half: HedgeHalfRecord,
  innerStatus: string | undefined,
  price: number,
  isRunning: boolean,
  msg: string | undefined,
): HedgeHalfRecord {
  half.latestPrice = price;
  const invested = new SafeDecimal(half.quote_investment);
  const worth = hasTraded(half, innerStatus, isRunning, msg) ? worthOf(half, price, isRunning) : invested;
  const grid = new SafeDecimal(half.gridProfitOriginal).sub(half.profitWithdrawn);
  writeFuturesFigures(half, worth, invested, grid);
  return half;
}

/** Fills in the profit of a hedge grid. While the bot runs, only its running halves count. After its end both count. */
export function _calcGridV4FuturesHedgeGridProfit(record: HedgeGridRecord, price: number): HedgeGridRecord {
  let grid = new SafeDecimal(0);
  let cost = grid;
  let total = grid;
  let unrealized = grid;
  for (const half of [record.long, record.short]) {
    if (!half) continue;
    _calcGridV4FuturesHedgeGridTrendProfit(half, half.innerStatus, price, half.isRunning, half.msg);
    if (record.isRunning && !half.isRunning) continue;
    grid = grid.add(half.gridProfit);
    cost = cost.add(half.totalCost);
    total = total.add(half.totalProfit);
    unrealized = unrealized.add(half.unRealizedProfit);
  }
  record.totalProfit = total.toNumber();
  record.unRealizedProfit = unrealized.toNumber();
  record.totalCost = cost.toNumber();
  record.gridProfit = grid.toNumber();
  const percent = (figure: SafeDecimal) => (total.isZero() ? 0 : percentOf(figure, cost));
  record.totalProfitPercent = percent(total);
  record.gridProfitPercent = percent(grid);
  record.unrealizedProfitPercent = percent(unrealized);
  return record;
}
