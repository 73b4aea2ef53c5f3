import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import type { Market } from '../../markets';
import { MAKER_FEE } from '../../orders';

export interface GridRange {
  /** In price steps. */
  readonly top: number;
  readonly bottom: number;
  /** Number of prices, both ends included. */
  readonly row: number;
  readonly type: GRID_TYPE;
}

/** Kept back for the fees and the price change of the opening trade. */
const RESERVE = '0.004';
/** A grid with the least investment must still stand when that trade was a dear one. */
const SLACK = '1.01';
const ONE_WITH_FEE = new SafeDecimal(MAKER_FEE).add(1);

/** The grid's prices in price steps, from the bottom up. */
export function ladder({ top, bottom, row, type }: GridRange): number[] {
  const share = (index: number) => index / (row - 1);
  const price =
    type === GRID_TYPE.arithmetic
      ? (index: number) => bottom + (top - bottom) * share(index)
      : (index: number) => bottom * (top / bottom) ** share(index);
  return Array.from({ length: row }, (_, index) => Math.round(price(index)));
}

/** Neighbours must be apart, and earn their two fees but for what rounding to whole price steps takes. */
export function isTooNarrow(prices: readonly number[]): boolean {
  return prices.some((price, index) => {
    const below = prices[index - 1];
    return below !== undefined && (price <= below || price - below < below * 2 * Number(MAKER_FEE) - 1);
  });
}

/** The price without an order: the nearest one, of two equally near ones the upper. */
export function nearest(prices: readonly number[], price: number): number {
  const above = prices.findIndex((level) => level >= price);
  if (above < 0) return prices.length - 1;
  const upper = prices[above] ?? price;
  const lower = prices[above - 1];
  return lower !== undefined && price - lower < upper - price ? above - 1 : above;
}

/** What the orders at one amount step per price need: quote coin for the buys below, base coin for the sells above. */
function needs(market: Market, prices: readonly number[], price: number) {
  const gap = nearest(prices, price);
  const below = prices.slice(0, gap).reduce((sum, level) => sum + level, 0);
  return {
    quote: market.tick.mul(below).mul(market.lot).mul(ONE_WITH_FEE),
    base: prices.length - 1 - gap,
    price: market.tick.mul(price).mul(market.lot),
  };
}

/** What the orders need of both coins. */
export function coinsNeeded(market: Market, prices: readonly number[], price: number, volume: number) {
  const { quote, base } = needs(market, prices, price);
  return { base: market.lot.mul(base).mul(volume), quote: quote.mul(volume) };
}

/** Amount steps per order when the coins are worth this much (in the quote coin) and are traded as the grid needs them. */
export function volumeFor(market: Market, prices: readonly number[], price: number, worth: SafeDecimal): number {
  const { quote, base, price: each } = needs(market, prices, price);
  const spendable = worth.mul(new SafeDecimal(1).sub(RESERVE));
  return spendable.divToInt(quote.add(each.mul(base))).toNumber();
}

/** Amount steps per order that these coins cover as they are. */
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

/** Amount steps that the sells above the price need. */
export function baseNeeded(prices: readonly number[], price: number, volume: number): number {
  return (prices.length - 1 - nearest(prices, price)) * volume;
}

/** The least amount steps per order that the market takes at every price of the grid. */
export function leastVolume(market: Market, prices: readonly number[]): number {
  const each = market.tick.mul(prices[0] ?? 1).mul(market.lot);
  return Math.max(1, Math.ceil(new SafeDecimal(market.minCost).div(each).toNumber()));
}

/** The least investment, in the quote coin. */
export function leastInvestment(market: Market, prices: readonly number[], price: number): SafeDecimal {
  const { quote, base, price: each } = needs(market, prices, price);
  const worth = quote.add(each.mul(base)).mul(leastVolume(market, prices) + 1);
  return worth.mul(SLACK).div(new SafeDecimal(1).sub(RESERVE));
}

/** The least that makes each order larger, in the quote coin. */
export function leastAddition(market: Market, prices: readonly number[], price: number): SafeDecimal {
  const { quote, base, price: each } = needs(market, prices, price);
  const oneStep = quote.add(each.mul(base)).mul(SLACK).div(new SafeDecimal(1).sub(RESERVE));
  return SafeDecimal.max(market.minCost, oneStep);
}
