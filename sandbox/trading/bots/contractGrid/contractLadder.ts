import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import { CONTRACT_FEE, type Tier } from '../../contractTerms';
import type { Contract } from '../../futures/Contract';
import type { Side } from '../../quotes';
import type { Layout } from '../spotGrid/GridWork';
import { type GridRange, ladder, leastVolume, nearest } from '../spotGrid/ladder';

/** Settings of a grid on a contract that its orders and their margin depend on. */
export interface Ladder {
  readonly contract: Contract;
  readonly range: GridRange;
  readonly trend: GridFuturesTrend;
  readonly leverage: SafeDecimal;
}

/** Value of one amount step per price: the part that is held from the start on, and the part that waits in orders. */
interface Load {
  readonly held: SafeDecimal;
  readonly waiting: SafeDecimal;
}

const ONE = new SafeDecimal(1);
/** Fees of a position, which is opened and closed at the market. */
const FEES = new SafeDecimal(CONTRACT_FEE).mul(2);
/** Part of an investment that is kept as a reserve, when the exchange is asked to divide it. */
const RESERVED = new SafeDecimal('0.2');
/** Factor on the smallest investment: the price may have moved since the user was told. */
const SLACK = '1.01';

const sumOf = (prices: readonly number[]): number => prices.reduce((sum, price) => sum + price, 0);

/** Amount that a grid holds at a price, counted in orders; below 0 when it has sold them. */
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

/** Open orders of a grid with these prices. */
export function ordersOf({ rungs, gap }: Layout): { side: Side; price: number; amount: number }[] {
  return rungs.map(({ low, high, amount }, index) =>
    index < gap ? { side: 'buy', price: low, amount } : { side: 'sell', price: high, amount },
  );
}

/** Side of the trade that ends a pair of the grid; undefined without a trend, where both sides do. */
export const lastSideOf = (trend: GridFuturesTrend): Side | undefined =>
  trend === GridFuturesTrend.no_trend ? undefined : trend === GridFuturesTrend.long ? 'sell' : 'buy';

/** Values that need margin. Orders that close what is held need none. */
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

/** Money that a grid needs for each amount step of its orders' size, in the quote coin. */
export function costOfStep(grid: Ladder, price: number): SafeDecimal {
  const { held, waiting } = loadOf(grid, price);
  return held.add(waiting).mul(marginPart(grid));
}

/** Amount of each order for an investment, in amount steps. */
export const volumeFor = (grid: Ladder, price: number, investment: SafeDecimal): number =>
  investment.divToInt(costOfStep(grid, price)).toNumber();

export const leastOf = ({ contract, range }: Ladder): number => leastVolume(contract.market, ladder(range));

/** Smallest investment that makes a grid, even when the price has moved a little. */
export const leastInvestment = (grid: Ladder, price: number): SafeDecimal =>
  costOfStep(grid, price).mul(leastOf(grid)).mul(SLACK);

const tierOf = ({ contract, leverage }: Ladder): Tier | undefined =>
  contract.tiers.findLast(({ maxLeverage }) => leverage.lte(maxLeverage));

/** Largest investment of a grid, in the quote coin: with its leverage, the position can't be worth more. */
export const mostByValue = (grid: Ladder): SafeDecimal =>
  (tierOf(grid)?.limit ?? new SafeDecimal(0)).mul(marginPart(grid));

export interface Division {
  readonly volume: number;
  readonly position: SafeDecimal;
  readonly orders: SafeDecimal;
  readonly fees: SafeDecimal;
  readonly reserve: SafeDecimal;
}

/** Divides an investment between the position, the orders, the fees and the reserve. */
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

/** Money that the user must pay in for an investment, with the reserve where one is wanted. */
export const withReserve = (investment: SafeDecimal, keepsReserve: boolean): SafeDecimal =>
  keepsReserve ? investment.div(ONE.sub(RESERVED)) : investment;
