import { dayOf, startOfDay } from '@/lib/common/days';
import { HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { KlineRecord } from '@/lib/quotation/candles';
import type { StatWindow } from '../api/statisticsCalls';

/** Time span of the statistics: days up to yesterday, or from one day to another. */
export type StatTimeRange = '7days' | '30days' | { beginTime?: Date; endTime?: Date };

/**
 * First moment of a day, `daysLater` days after `time`. Days on which clocks change are longer or shorter than 24
 * hours.
 */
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

/** Whether today's profit is hidden: in the first hour of a day the service still works out what the day began with. */
export const willHiddenTodayPnl = (now: number): boolean => now - midnight(now) < HOUR;

export interface ChartedCandle extends KlineRecord {
  /** Change of the price since the first candle, as a fraction. */
  rate: number;
}

/** Start of the exchange's candle for the phone's date: midnight in Greenwich, wherever the phone is. */
function candleTime(time: number): number {
  const { year, month, day } = dayOf(time);
  return Date.UTC(year, month - 1, day);
}

/** Start times of the first and the last candle for a span of whole days on the phone. */
export const candleSpan = ({ beginTime, endTime }: StatWindow): { start: number; end: number } => ({
  start: candleTime(beginTime * 1000),
  end: candleTime(endTime * 1000 - 1),
});

/**
 * Candles for the days of a chart of profits, from the first day to the last. Profits have the end of their day as
 * their time.
 */
export function chartCandles(candles: readonly KlineRecord[], firstEnd?: number, lastEnd?: number): ChartedCandle[] {
  if (firstEnd === undefined || lastEnd === undefined) return [];
  const [first, last] = [candleTime(firstEnd - 1), candleTime(lastEnd - 1)];
  const { open } = candles.find(({ time }) => time === first) ?? {};
  if (!open) return [];
  return candles
    .filter(({ time }) => time >= first && time <= last)
    .map((candle) => ({
      ...candle,
      rate: new SafeDecimal(candle.close).sub(open).div(open).toDecimalPlaces(4).toNumber(),
    }));
}
