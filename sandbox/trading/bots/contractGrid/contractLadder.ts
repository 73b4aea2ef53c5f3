import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import { CONTRACT_FEE, type Tier } from '../../contractTerms';
import type { Contract } from '../../futures/Contract';
import type { Side } from '../../quotes';
import type { Layout } from '../spotGrid/GridWork';
import { type GridRange, ladder, leastVolume, nearest } from '../spotGrid/ladder';

/** A grid on a contract, as far as its orders and their margin hang on it. */
export interface Ladder {
  readonly contract: Contract;
  readonly range: GridRange;
  readonly trend: GridFuturesTrend;
  readonly leverage: SafeDecimal;
}

/** What one amount step per price is worth: what is held from the start on, and what waits in orders. */
interface Load {
  readonly held: SafeDecimal;
  readonly waiting: SafeDecimal;
}

const ONE = new SafeDecimal(1);
/** The position is opened and closed at the market. */
const FEES = new SafeDecimal(CONTRACT_FEE).mul(2);
/** Of an investment, when the exchange is asked to divide it: this part is kept as a reserve. */
const RESERVED = new SafeDecimal('0.2');
/** The price may have moved since its owner was told. */
const SLACK = '1.01';

const sumOf = (prices: readonly number[]): number => prices.reduce((sum, price) => sum + price, 0);

/** How many amount steps it holds for each one per price; below zero when they are sold. */
export function heldCount({ range, trend }: Ladder, price: number): number {
  const prices = ladder(range);
  const gap = nearest(prices, price);
  if (trend === GridFuturesTrend.no_trend) return 0;
  return trend === GridFuturesTrend.long ? prices.length - 1 - gap : -gap;
}

export function layoutOf({ range }: Ladder, price: number, amount: number): Layout {
  const prices = ladder(range);
  const rungs = prices.slice(0, -1).map((low, index) => ({ low, high: prices[index + 1] ?? low, amount }));
  return { rungs, gap: nearest(prices, price) };
}

/** The orders with which it waits then. */
export function ordersOf({ rungs, gap }: Layout): { side: Side; price: number; amount: number }[] {
  return rungs.map(({ low, high, amount }, index) =>
    index < gap ? { side: 'buy', price: low, amount } : { side: 'sell', price: high, amount },
  );
}

/** The side on which a pair of the grid ends; without a trend both do. */
export const lastSideOf = (trend: GridFuturesTrend): Side | undefined =>
  trend === GridFuturesTrend.no_trend ? undefined : trend === GridFuturesTrend.long ? 'sell' : 'buy';

/** Orders that close what is held need no margin. */
function loadOf(grid: Ladder, price: number): Load {
  const { market } = grid.contract;
  const prices = ladder(grid.range);
  const gap = nearest(prices, price);
  const [below, above] = [sumOf(prices.slice(0, gap)), sumOf(prices.slice(gap + 1))];
  const waiting = { long: below, short: above, no_trend: Math.max(below, above) }[grid.trend];
  const value = (steps: number) => market.tick.mul(steps).mul(market.lot);
  return { held: value(Math.abs(heldCount(grid, price)) * price), waiting: value(waiting) };
}

const marginPart = ({ leverage }: Ladder): SafeDecimal => ONE.div(leverage).add(FEES);

/** What one amount step per price costs its owner, in the quote coin. */
export function costOfStep(grid: Ladder, price: number): SafeDecimal {
  const { held, waiting } = loadOf(grid, price);
  return held.add(waiting).mul(marginPart(grid));
}

/** Amount steps per order for an investment. */
export const volumeFor = (grid: Ladder, price: number, investment: SafeDecimal): number =>
  investment.divToInt(costOfStep(grid, price)).toNumber();

export const leastOf = ({ contract, range }: Ladder): number => leastVolume(contract.market, ladder(range));

/** The least investment that makes a grid, even when the price has moved a little. */
export const leastInvestment = (grid: Ladder, price: number): SafeDecimal =>
  costOfStep(grid, price).mul(leastOf(grid)).mul(SLACK);

const tierOf = ({ contract, leverage }: Ladder): Tier | undefined =>
  contract.tiers.findLast(({ maxLeverage }) => leverage.lte(maxLeverage));

/** With its leverage, the position of the grid can't be worth more; in the quote coin. */
export const mostByValue = (grid: Ladder): SafeDecimal =>
  (tierOf(grid)?.limit ?? new SafeDecimal(0)).mul(marginPart(grid));

export interface Division {
  readonly volume: number;
  readonly position: SafeDecimal;
  readonly orders: SafeDecimal;
  readonly fees: SafeDecimal;
  readonly reserve: SafeDecimal;
}

/** Where an investment goes. */
export function divide(grid: Ladder, price: number, investment: SafeDecimal, keepsReserve: boolean): Division {
  const traded = keepsReserve ? investment.mul(ONE.sub(RESERVED)) : investment;
  const volume = volumeFor(grid, price, traded);
  const { held, waiting } = loadOf(grid, price);
  const margin = (value: SafeDecimal) => value.mul(volume).div(grid.leverage);
  const parts = { position: margin(held), orders: margin(waiting) };
  // Half a step more than is needed: the price may have moved when the same volume is worked out again.
  const cost = SafeDecimal.min(traded, volume > 0 ? costOfStep(grid, price).mul(volume + 0.5) : 0);
  const fees = SafeDecimal.max(0, cost.sub(parts.position).sub(parts.orders));
  const reserve = keepsReserve ? SafeDecimal.max(0, investment.sub(cost)) : new SafeDecimal(0);
  return { volume, ...parts, fees, reserve };
}

/** With a reserve, more must be paid in for the same grid. */
export const withReserve = (investment: SafeDecimal, keepsReserve: boolean): SafeDecimal =>
  keepsReserve ? investment.div(ONE.sub(RESERVED)) : investment;
