import { DAY_IN_SECONDS, HOUR_IN_SECONDS, MINUTE_IN_SECONDS } from '@/lib/common/durations';
import type { KlineInterval } from '@/lib/quotation/wire';
import type { Market } from './markets';
import type { Candle } from './walk';

export const SECONDS: Readonly<Record<KlineInterval, number>> = {
  '1m': MINUTE_IN_SECONDS,
  '5m': 5 * MINUTE_IN_SECONDS,
  '15m': 15 * MINUTE_IN_SECONDS,
  '30m': 30 * MINUTE_IN_SECONDS,
  '1h': HOUR_IN_SECONDS,
  '4h': 4 * HOUR_IN_SECONDS,
  '8h': 8 * HOUR_IN_SECONDS,
  '12h': 12 * HOUR_IN_SECONDS,
  '1d': DAY_IN_SECONDS,
  '7d': 7 * DAY_IN_SECONDS,
  '30d': 30 * DAY_IN_SECONDS,
  '1y': 365 * DAY_IN_SECONDS,
};

/** Weeks start on Mondays; the epoch began on a Thursday. */
const WEEK_START = 4 * DAY_IN_SECONDS;

export interface DatedCandle extends Candle {
  /** Start, in seconds since the epoch. */
  readonly date: number;
}

/** Start of the candle that a second belongs to, in seconds since the epoch. */
export function candleStart(interval: KlineInterval, second: number): number {
  const shift = interval === '7d' ? WEEK_START : 0;
  return Math.floor((second - shift) / SECONDS[interval]) * SECONDS[interval] + shift;
}

/** Candles between two times, oldest first. One that still runs ends with the present second. */
export function candles(
  market: Market,
  interval: KlineInterval,
  { from, to, now }: { from: number; to: number; now: number },
): DatedCandle[] {
  const length = SECONDS[interval];
  const list: DatedCandle[] = [];
  for (let date = candleStart(interval, from); date <= Math.min(to, now); date += length) {
    const candle = market.feed.candle(Math.max(date, market.listedAt), Math.min(date + length, now + 1));
    if (candle) list.push({ date, ...candle });
  }
  return list;
}
