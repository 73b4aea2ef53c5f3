import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import type { Market } from '../../markets';
import { MAKER_FEE } from '../../orders';

export interface GridRange {
  /** Highest price, in price steps. */
  readonly top: number;
  readonly bottom: number;
  /** Number of prices, with the highest and the lowest one. */
  readonly row: number;
  readonly type: GRID_TYPE;
}

/** Part of the investment that is kept for the fees and the price change of the first order. */
const RESERVE = '0.004';
/** Factor on the smallest investment: the first order may buy at a high price, and the grid must still be possible. */
const SLACK = '1.01';
const ONE_WITH_FEE = new SafeDecimal(MAKER_FEE).add(1);

/** Prices of a grid in price steps, from the lowest up. */
export function ladder({ top, bottom, row, type }: GridRange): number[] {
  const share = (index: number) => index / (row - 1);
  const price =
    type === GRID_TYPE.arithmetic
      ? (index: number) => bottom + (top - bottom) * share(index)
      : (index: number) => bottom * (top / bottom) ** share(index);
  return Array.from({ length: row }, (_, index) => Math.round(price(index)));
}

/**
 * Whether neighbouring prices are equal, or too near each other to earn the fees of a buy and a sale. A difference that
 * comes from rounding to whole price steps is allowed.
 */
export function isTooNarrow(prices: readonly number[]): boolean {
  return prices.some((price, index) => {
    const below = prices[index - 1];
    return below !== undefined && (price <= below || price - below < below * 2 * Number(MAKER_FEE) - 1);
  });
}

/**
 * Index of the price that gets no order: the one nearest to the current price, or of two equally near ones the upper.
 */
export function nearest(prices: readonly number[], price: number): number {
  const above = prices.findIndex((level) => level >= price);
  if (above < 0) return prices.length - 1;
  const upper = prices[above] ?? price;
  const lower = prices[above - 1];
  return lower !== undefined && price - lower < upper - price ? above - 1 : above;
}

/**
 * Coins that the orders need with one amount step each: quote coins for the buys below the price, base coins for the
 * sales above it.
 */
function needs(market: Market, prices: readonly number[], price: number) {
  const gap = nearest(prices, price);
  const below = prices.slice(0, gap).reduce((sum, level) => sum + level, 0);
  return {
    quote: market.tick.mul(below).mul(market.lot).mul(ONE_WITH_FEE),
    base: prices.length - 1 - gap,
    price: market.tick.mul(price).mul(market.lot),
  };
}

/** Coins that the orders need with this volume each. */
export function coinsNeeded(market: Market, prices: readonly number[], price: number, volume: number) {
  const { quote, base } = needs(market, prices, price);
  return { base: market.lot.mul(base).mul(volume), quote: quote.mul(volume) };
}

/**
 * Volume per order for an investment with this value in the quote coin. The bot first exchanges its coins as the grid
 * needs them.
 */
export function volumeFor(market: Market, prices: readonly number[], price: number, worth: SafeDecimal): number {
  const { quote, base, price: each } = needs(market, prices, price);
  const spendable = worth.mul(new SafeDecimal(1).sub(RESERVE));
  return spendable.divToInt(quote.add(each.mul(base))).toNumber();
}

/** Volume per order that these coins are enough for, without exchanging any of them. */
export function volumeOf(
  market: Market,
  prices: readonly number[],
  price: number,
  coins: { base: SafeDecimal; quote: SafeDecimal },
): number {
  const { quote, base } = needs(market, prices, price);
  const bySells = base > 0 ? coins.base.divToInt(market.lot.mul(base)).toNumber() : Number.POSITIVE_INFINITY;
  const byBuys = quote.gt(0) ? coins.quote.divToInt(quote).toNumber() : Number.POSITIVE_INFINITY;
  return Math.min(bySells, byBuys);
}

/** Base coins that the sales above the price need, in amount steps. */
export function baseNeeded(prices: readonly number[], price: number, volume: number): number {
  return (prices.length - 1 - nearest(prices, price)) * volume;
}

/** Smallest volume per order that the market accepts at every price of the grid. */
export function leastVolume(market: Market, prices: readonly number[]): number {
  const each = market.tick.mul(prices[0] ?? 1).mul(market.lot);
  return Math.max(1, Math.ceil(new SafeDecimal(market.minCost).div(each).toNumber()));
}

/** Smallest investment, in the quote coin. */
export function leastInvestment(market: Market, prices: readonly number[], price: number): SafeDecimal {
  const { quote, base, price: each } = needs(market, prices, price);
  const worth = quote.add(each.mul(base)).mul(leastVolume(market, prices) + 1);
  return worth.mul(SLACK).div(new SafeDecimal(1).sub(RESERVE));
}

/** Smallest addition that makes every order larger, in the quote coin. */
export function leastAddition(market: Market, prices: readonly number[], price: number): SafeDecimal {
  const { quote, base, price: each } = needs(market, prices, price);
  const oneStep = quote.add(each.mul(base)).mul(SLACK).div(new SafeDecimal(1).sub(RESERVE));
  return SafeDecimal.max(market.minCost, oneStep);
}
