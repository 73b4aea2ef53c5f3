import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { GridRecord, GridV4Record } from '../orderModel/gridRecord';
import { BotOrderCloseModel } from '../wireBotSettings';
import { OrderInnerStatus } from '../wireOrderStates';
import { guardedPercentOf } from './percent';

type InnerStatus = string | undefined;

const ZERO = new SafeDecimal(0);

/** Profit fields that all grids after `grid` and `ig` have. */
interface GridFigures {
  totalCost: number;
  gridProfit: number;
  unRealizedProfit: number;
  totalProfit: number;
  gridProfitPercent: number;
  unrealizedProfitPercent: number;
  totalProfitPercent: number;
}

export function writeFigures(
  record: GridFigures,
  total: SafeDecimal,
  grid: SafeDecimal,
  unrealized: SafeDecimal,
): void {
  record.totalProfit = total.toNumber();
  record.gridProfit = grid.toNumber();
  record.unRealizedProfit = unrealized.toNumber();
  record.totalProfitPercent = guardedPercentOf(record.totalProfit, record.totalCost);
  record.gridProfitPercent = guardedPercentOf(record.gridProfit, record.totalCost);
  record.unrealizedProfitPercent = guardedPercentOf(record.unRealizedProfit, record.totalCost);
}

/**
 * Whether a grid has started. While it waits for its trigger price, or its funds aren't locked yet, its coins tell
 * nothing about its profit.
 */
const hasStarted = (record: GridRecord, innerStatus: InnerStatus) =>
  !record.isConditionAndNotTriggered && innerStatus !== OrderInnerStatus.lockCurrency;

/** Coins of a grid without the borrowed ones. */
const ownCoins = ({ latestBaseAmount, latestQuoteAmount, owedBase, owedQuote }: GridRecord) => ({
  base: new SafeDecimal(latestBaseAmount).sub(owedBase),
  quote: new SafeDecimal(latestQuoteAmount).sub(owedQuote),
});

export function _calcGridProfitByEarnQuote<R extends GridRecord>(
  record: R,
  innerStatus: InnerStatus,
  price: number,
): R {
  record.latestPrice = price;
  const own = ownCoins(record);
  const total =
    record.totalCost && price !== 0 && hasStarted(record, innerStatus)
      ? own.base.mul(price).add(own.quote).sub(record.totalCost)
      : ZERO;
  const grid = new SafeDecimal(record.gridProfitOriginal).sub(record.pairedFeeInQuote);
  writeFigures(record, total, grid, total.isZero() ? ZERO : total.sub(grid));
  return record;
}

/** Fills in the profit of a grid that earns the base coin. All figures are in that coin. */
export function _calcGridProfitByEarnBase<R extends GridRecord>(record: R, innerStatus: InnerStatus, price: number): R {
  record.latestPrice = price;
  const own = ownCoins(record);
  const total =
    record.totalCost && record.initPrice && price !== 0 && hasStarted(record, innerStatus)
      ? own.quote.div(price).add(own.base).sub(record.totalCost)
      : ZERO;
  const grid = price === 0 ? ZERO : new SafeDecimal(record.gridProfitOriginal).div(price).sub(record.pairedFeeInBase);
  writeFigures(record, total, grid, total.isZero() ? ZERO : total.sub(grid));
  return record;
}

/** Proceeds of a grid whose coins were sold for USDT, counted in its quote coin. Nothing when they weren't sold. */
function soldIntoUsdt(record: GridV4Record): SafeDecimal | undefined {
  const quotePrice = new SafeDecimal(record.quote_sell_price);
  if (quotePrice.isZero()) return undefined;
  return new SafeDecimal(record.base_sell_price)
    .div(quotePrice)
    .mul(record.base_amount_before_sell)
    .add(record.quote_amount_before_sell);
}

function worthOf(record: GridV4Record, price: number, isRunning: boolean): SafeDecimal | undefined {
  // While a bot runs, its close model is only a plan: coins are sold when the bot stops.
  if (!isRunning && record.close_sell_model === BotOrderCloseModel.TO_USDT) return soldIntoUsdt(record);
  return price ? SafeDecimal.mul(record.baseAmount, price).add(record.quoteAmount) : undefined;
}

export function _calcGridV4Profit<R extends GridV4Record>(
  record: R,
  innerStatus: InnerStatus,
  price: number,
  isRunning: boolean,
): R {
  record.latestPrice = price;
  let total = ZERO;
  if (record.totalCost && hasStarted(record, innerStatus)) {
    total = worthOf(record, price, isRunning)?.sub(record.totalCost) ?? new SafeDecimal(record.totalProfit);
  }
  // Profit that was taken out no longer belongs to the bot's own figures.
  const grid = new SafeDecimal(record.gridProfitOriginal).sub(record.profitWithdrawn);
  writeFigures(record, total, grid, total.sub(grid));
  return record;
}

export const _calcGridV5Profit = _calcGridV4Profit;
