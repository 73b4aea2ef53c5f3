import { dayOf, startOfDay } from '@/lib/common/days';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { KlineRecord } from '@/lib/quotation/candles';
import type { StatWindow } from '../api/statisticsCalls';

/** Days up to yesterday, or from one day to another. */
export type StatTimeRange = '7days' | '30days' | { beginTime?: Date; endTime?: Date };

const HOUR = 3_600_000;

/** The first moment of a day, so many days later. Days on which clocks change are longer or shorter. */
function midnight(time: number, daysLater = 0): number {
  const { day, ...month } = dayOf(time);
  return startOfDay({ ...month, day: day + daysLater });
}

export function getStatTimeRange(range: StatTimeRange, now: number): StatWindow {
  const [begin, end] =
    typeof range === 'string'
      ? [midnight(now, range === '7days' ? -7 : -30), midnight(now)]
      : [midnight(range.beginTime?.getTime() ?? now), midnight(range.endTime?.getTime() ?? now, 1)];
  return { beginTime: begin / 1000, endTime: end / 1000 };
}

/** In the first hour of a day the service still works out what it began with. */
export const willHiddenTodayPnl = (now: number): boolean => now - midnight(now) < HOUR;

export interface ChartedCandle extends KlineRecord {
  /** What the price has done since the first of them, a fraction. */
  rate: number;
}

/** The candles of the same days as the profits that they are compared with. */
export function chartCandles(candles: readonly KlineRecord[], from?: number, to?: number): ChartedCandle[] {
  if (from === undefined || to === undefined) return [];
  const first = candles.findIndex(({ time }) => midnight(time) === midnight(from));
  const { open } = candles[first] ?? {};
  if (!open) return [];
  return candles
    .slice(first)
    .filter(({ time }) => midnight(time) <= midnight(to))
    .map((candle) => ({
      ...candle,
      rate: new SafeDecimal(candle.close).sub(open).div(open).toDecimalPlaces(4).toNumber(),
    }));
}
