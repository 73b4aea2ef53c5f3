import type { KlineInterval } from '@/lib/quotation/wire';
import type { Market } from './markets';
import type { Candle } from './walk';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

export const SECONDS: Readonly<Record<KlineInterval, number>> = {
  '1m': MINUTE,
  '5m': 5 * MINUTE,
  '15m': 15 * MINUTE,
  '30m': 30 * MINUTE,
  '1h': HOUR,
  '4h': 4 * HOUR,
  '8h': 8 * HOUR,
  '12h': 12 * HOUR,
  '1d': DAY,
  '7d': 7 * DAY,
  '30d': 30 * DAY,
  '1y': 365 * DAY,
};

/** Weeks start on Mondays; the epoch began on a Thursday. */
const WEEK_START = 4 * DAY;

export interface DatedCandle extends Candle {
  /** Start, in seconds since the epoch. */
  readonly date: number;
}

/** The start of the candle that a second lies in. */
export function candleStart(interval: KlineInterval, second: number): number {
  const shift = interval === '7d' ? WEEK_START : 0;
  return Math.floor((second - shift) / SECONDS[interval]) * SECONDS[interval] + shift;
}

/** The candles between two times, oldest first. The last one ends with the present second. */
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
