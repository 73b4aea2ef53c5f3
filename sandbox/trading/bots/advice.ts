import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { candles } from '../candles';
import type { Market } from '../markets';
import { nearest } from './spotGrid/ladder';

const USUAL_STEP = 0.009;

export interface GridAdvice {
  /** Upper price, in price steps. */
  readonly high: number;
  readonly low: number;
  readonly rows: number;
  /** Usual change of the price in a day, as a fraction. */
  readonly volatility: number;
  readonly maxDrawDown: number;
}

const YEAR = 365;

/** Result of buying for the same sum on each day of the last year. */
export function backTest(market: Market, now: number) {
  const days = candles(market, '1d', { from: now - YEAR * DAY_IN_SECONDS, to: now, now }).slice(-YEAR);
  const sum = 10;
  const price = (steps: number) => steps / 10 ** market.priceDecimals;
  const coins = days.reduce((all, { open }) => all + sum / price(open), 0);
  const invested = sum * days.length;
  const value = coins * price(days.at(-1)?.close ?? 0);
  return {
    days: days.length,
    total_investment: invested.toFixed(2),
    total_value: value.toFixed(2),
    profit_rate: (value / invested - 1).toFixed(4),
  };
}

/** Sum of all price changes, up and down, as a fraction. */
const wayOf = (hours: ReturnType<typeof candles>): number =>
  hours.reduce((sum, hour) => sum + (2 * (hour.high - hour.low) - Math.abs(hour.close - hour.open)) / hour.open, 0);

const WEEK = 7;

/** Prices of the last week, the oldest first. */
export const pathOfWeek = (market: Market, now: number): readonly number[] =>
  candles(market, '5m', { from: now - WEEK * DAY_IN_SECONDS, to: now, now }).flatMap(({ open, high, low, close }) =>
    close < open ? [open, high, low, close] : [open, low, high, close],
  );

/** Number of pairs that a grid with these prices would have finished on a usual day of that week: one for each sale. */
export function pairsOfDay(path: readonly number[], prices: readonly number[]): number {
  let at = nearest(prices, path[0] ?? 0);
  let sales = 0;
  for (const price of path) {
    while (price <= (prices[at - 1] ?? Number.NEGATIVE_INFINITY)) at--;
    while (price >= (prices[at + 1] ?? Number.POSITIVE_INFINITY)) {
      at++;
      sales++;
    }
  }
  return sales / WEEK;
}

/**
 * Suggests a grid that would have suited the last days: as wide as their prices, with steps that earn several times
 * their fees.
 */
export function adviseGrid(market: Market, now: number, days: number): GridAdvice {
  const hours = candles(market, '1h', { from: now - days * DAY_IN_SECONDS, to: now, now });
  const high = Math.round(Math.max(...hours.map((hour) => hour.high)) * 1.02);
  const low = Math.max(1, Math.round(Math.min(...hours.map((hour) => hour.low)) * 0.98));
  const rows = Math.min(150, Math.max(5, Math.round(Math.log(high / low) / Math.log(1 + USUAL_STEP)) + 1));
  let top = 0;
  let maxDrawDown = 0;
  for (const hour of hours) {
    top = Math.max(top, hour.high);
    maxDrawDown = Math.max(maxDrawDown, 1 - hour.low / top);
  }
  return { high, low, rows, volatility: wayOf(hours) / days / 4, maxDrawDown };
}
