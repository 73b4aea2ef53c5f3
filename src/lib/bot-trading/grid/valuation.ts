/*
 * Works out what a grid has earned, once in its quote coin and once in dollars. The quote figures
 * are mostly copied from the inner order, while the dollar figures are calculated again from the
 * grid's balances. For those, coinPrices picks a dollar price for both coins, investedDollars
 * finds what was put in, and the result is what the balances are worth less that investment. Sums
 * stay in SafeDecimal and become plain numbers only as the result is put together.
 * checkSpotGridShowQuoteSwitchBar stands apart: it answers whether dollar figures can be told, and
 * the calculations don't ask it.
 */
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { ExchangeOrder, OrderOf } from '../../trade/orderModel/ExchangeOrder';
import { takenProfit } from '../../trade/profit/orderProfit';
import { TradeUtils } from '../../trade/TradeUtils';
import { BotOrderCloseModel } from '../../trade/wireBotSettings';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';

/** A grid's result in one coin. Percentages are in percent of the investment; without one they are 0. */
export interface GridValuation {
  /**
   * Investment, which is also the whole that the dollar percentages are taken of.
   */
  initValue: number;
  totalProfit: number;
  totalProfitPercent: number;
  gridProfit: number;
  gridProfitPercent: number;
  /**
   * In dollars this is totalProfit less gridProfit, so the two parts add up to the total; in the
   * quote coin it is copied from the order.
   */
  unRealizedProfit: number;
  unrealizedProfitPercent: number;
  /** Profit with the part that the user has taken out. */
  accumulativePNLInfo: {
    accumulativePnl: number;
    accumulativePnlPercent: number;
    /**
     * Comes from gridProfitOriginal alone; profitWithdrawn isn't added to it, unlike
     * accumulativePnl.
     */
    accumulativeGridPnl: number;
    accumulativeGridPnlPercent: number;
  };
  profitWithdrawn: number;
  profitReinvest: number;
}

type ValuedGrid = OrderOf<'gridV4'> | OrderOf<'gridV5'>;

/**
 * Narrows the type as well, so that the functions below can read the inner order of either grid
 * type.
 */
const isValued = (order: ExchangeOrder): order is ValuedGrid =>
  order.orderType === ExchangeOrderType.gridV4 || order.orderType === ExchangeOrderType.gridV5;

const DOLLARS: readonly string[] = ['USDT', 'BUSD', 'USDC'];
const { TO_QUOTE, TO_USDT, NOT_SELL } = BotOrderCloseModel;

/** Whether a grid that earns another coin than dollars can also tell its result in dollars. */
export function checkSpotGridShowQuoteSwitchBar(order: ExchangeOrder): boolean {
  if (!isValued(order) || DOLLARS.includes(order.quote)) return false;
  const grid = TradeUtils.getInnerOrder(order);
  // A grid that still waits for its trigger has no result yet, and investedDollars may need
  // openQuotePrice to turn the investment into dollars.
  if (grid.isConditionAndNotTriggered || !grid.openQuotePrice) return false;
  if (order.isRunning) return true;
  // The proceeds are in the quote coin, and coinPrices can value them only with closedQuotePrice.
  if (grid.close_sell_model === TO_QUOTE) return !!grid.closedQuotePrice;
  return grid.close_sell_model !== TO_USDT || !new SafeDecimal(grid.quote_sell_price).isZero();
}

/**
 * Multiplies before it divides: a part of 25 in a whole of 200 gives 2500 / 200 = 12.5. A whole of
 * 0 gives 0 instead of a division by zero.
 */
const percentOf = (whole: DecimalInput, part: SafeDecimal): number =>
  new SafeDecimal(whole).isZero() ? 0 : part.mul(100).div(whole).toNumber();

/** Result of a grid in the quote coin, in which it trades. */
export function calcGridQuoteValuationInfo(order: ValuedGrid): GridValuation {
  const grid = TradeUtils.getInnerOrder(order);
  const withdrawn = takenProfit(grid);
  // The order's own total doesn't hold what was taken out, so it is added here: 30 withdrawn and a
  // total of 20 on a cost of 200 make 50, or 25 percent.
  const accumulated = withdrawn.add(grid.totalProfit);
  return {
    initValue: grid.totalCost,
    totalProfit: grid.totalProfit,
    totalProfitPercent: grid.totalProfitPercent,
    gridProfit: grid.gridProfit,
    gridProfitPercent: grid.gridProfitPercent,
    unRealizedProfit: grid.unRealizedProfit,
    unrealizedProfitPercent: grid.unrealizedProfitPercent,
    accumulativePNLInfo: {
      accumulativePnl: accumulated.toNumber(),
      accumulativePnlPercent: percentOf(grid.totalCost, accumulated),
      accumulativeGridPnl: grid.gridProfitOriginal,
      accumulativeGridPnlPercent: percentOf(grid.totalCost, new SafeDecimal(grid.gridProfitOriginal)),
    },
    profitWithdrawn: withdrawn.toNumber(),
    profitReinvest: new SafeDecimal(grid.profit_reinvest).toNumber(),
  };
}

interface DollarPrices {
  /**
   * Direct dollar price of the base coin. When it is absent, empty or 0, the product of the other
   * two prices takes its place.
   */
  baseUSDTPrice?: DecimalInput;
  baseQuotePrice: DecimalInput;
  quoteUSDTPrice: DecimalInput;
}

/** Dollar prices of both coins: the latest ones, or those from when the grid was closed. */
function coinPrices(order: ValuedGrid, latest: DollarPrices): { base: SafeDecimal; quote: SafeDecimal } {
  const grid = TradeUtils.getInnerOrder(order);
  const byQuote = (base: DecimalInput, quote: DecimalInput) => ({
    base: SafeDecimal.mul(base, quote),
    quote: new SafeDecimal(quote),
  });
  if (order.isRunning) {
    const { baseUSDTPrice, baseQuotePrice, quoteUSDTPrice } = latest;
    // A base coin at 0.05 quote, with the quote coin at 3000 dollars, comes to 150 dollars. A
    // direct price replaces the base price only.
    const prices = byQuote(baseQuotePrice, quoteUSDTPrice);
    return baseUSDTPrice ? { ...prices, base: new SafeDecimal(baseUSDTPrice) } : prices;
  }
  switch (grid.close_sell_model) {
    case NOT_SELL:
      return byQuote(grid.closedPrice, grid.closedQuotePrice);
    // Here base_sell_price is in the quote coin and needs closedQuotePrice; after a sale to USDT
    // the same field is used as dollars already.
    case TO_QUOTE:
      return byQuote(grid.base_sell_price, grid.closedQuotePrice);
    case TO_USDT:
      // Both coins were sold for dollars.
      return { base: new SafeDecimal(grid.base_sell_price), quote: new SafeDecimal(grid.quote_sell_price) };
    // With both prices at 0 the balances count for nothing, and only unlock_usdt_amount is left of
    // the worth.
    default:
      return byQuote(0, 0);
  }
}

function investedDollars(order: ValuedGrid): SafeDecimal {
  const grid = TradeUtils.getInnerOrder(order);
  const invested = new SafeDecimal(grid.usdt_investment);
  // A gridV4 order names the coin of its investment, so even an amount of 0 is taken as told. For
  // gridV5 only an amount above 0 counts.
  const isTold = order.orderType === ExchangeOrderType.gridV4 ? grid.invest_coin === 'USDT' : invested.gt(0);
  if (isTold) return invested;
  // Otherwise the investment is rebuilt from the opening balances: 2 base at 0.05 plus 0.1 quote
  // are 0.2 quote, and at 3000 dollars that is 600.
  return SafeDecimal.mul(grid.openPrice, grid.initBaseAmount).add(grid.initQuoteAmount).mul(grid.openQuotePrice);
}

/** Result of a grid in dollars, by the given dollar prices of both coins, and in the quote coin. */
export function calcGridValuationInfo({ order, ...latest }: DollarPrices & { order: ExchangeOrder }): {
  usdtValuation: GridValuation;
  quoteValuation: GridValuation;
} {
  if (!isValued(order)) throw new Error('orderType are not supported');
  const grid = TradeUtils.getInnerOrder(order);
  const prices = coinPrices(order, latest);
  const inDollars = (amount: DecimalInput) => prices.quote.mul(amount);

  const invested = investedDollars(order);
  // The unlocked amount is in dollars already and is added without a price. With prices of 150 and
  // 3000, 2 base and 0.1 quote are worth 600; less 500 invested, the profit is 100, or 20 percent.
  const worth = prices.base.mul(grid.baseAmount).add(inDollars(grid.quoteAmount)).add(grid.unlock_usdt_amount);
  const total = worth.sub(invested);
  const gridProfit = inDollars(grid.gridProfit);
  const gridProfitOriginal = inDollars(grid.gridProfitOriginal);
  // Withdrawn profit is converted at the same quote price as the balances, not at the price of the
  // day it was taken out.
  const withdrawn = inDollars(takenProfit(grid));
  const accumulated = total.add(withdrawn);
  const percent = (part: SafeDecimal) => percentOf(invested, part);
  return {
    usdtValuation: {
      initValue: invested.toNumber(),
      totalProfit: total.toNumber(),
      totalProfitPercent: percent(total),
      gridProfit: gridProfit.toNumber(),
      gridProfitPercent: percent(gridProfit),
      unRealizedProfit: total.sub(gridProfit).toNumber(),
      unrealizedProfitPercent: percent(total.sub(gridProfit)),
      accumulativePNLInfo: {
        accumulativePnl: accumulated.toNumber(),
        accumulativePnlPercent: percent(accumulated),
        accumulativeGridPnl: gridProfitOriginal.toNumber(),
        accumulativeGridPnlPercent: percent(gridProfitOriginal),
      },
      profitWithdrawn: withdrawn.toNumber(),
      profitReinvest: inDollars(grid.profit_reinvest).toNumber(),
    },
    quoteValuation: calcGridQuoteValuationInfo(order),
  };
}
