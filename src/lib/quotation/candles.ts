import { number, type Reader, recordOf } from '../common/readers';
import type { KlineInterval } from './wire';

/** A candle: the prices of a market in one interval. It is only for showing, so prices are plain numbers. */
export interface KlineRecord {
  /** Start of the candle, in seconds since the epoch. */
  date: number;
  /** Start of the candle, in milliseconds since the epoch. */
  time: number;
  open: number;
  high: number;
  low: number;
  close: number;
  volume: number;
}

const fields = { date: number, open: number, high: number, low: number, close: number, volume: number };
const wireCandle = recordOf(fields, 'date', 'close');

/** Reads a candle, which needs only its date and closing price: the service for past candles promises no more. */
export const readCandle: Reader<KlineRecord> = (wire) => {
  const candle = wireCandle(wire);
  if (!candle) return undefined;
  const { date, close, open = close, volume = 0 } = candle;
  const { high = Math.max(open, close), low = Math.min(open, close) } = candle;
  if (date <= 0 || Math.min(open, high, low, close) < 0) return undefined;
  return { date, time: date * 1000, open, high, low, close, volume };
};

const UNITS = { m: 60_000, h: 3_600_000, d: 86_400_000, y: 365 * 86_400_000 };

/** Length of an interval in milliseconds. */
export const intervalLength = (interval: KlineInterval): number =>
  Number(interval.slice(0, -1)) * UNITS[interval.slice(-1) as keyof typeof UNITS];

/**
 * Merges two lists of candles, oldest first. If both have a candle of the same time, that of `news` counts. Unchanged
 * candles stay the same objects.
 */
export function mergeCandles(held: readonly KlineRecord[], news: readonly KlineRecord[]): readonly KlineRecord[] {
  const [first] = news;
  if (!first) return held;
  const [last] = held.slice(-1);
  // In nearly all cases only the newest candle has changed.
  if (news.length === 1 && last && first.date >= last.date) {
    return [...(first.date === last.date ? held.slice(0, -1) : held), first];
  }
  const byDate = new Map([...held, ...news].map((candle) => [candle.date, candle]));
  return [...byDate.values()].sort((one, other) => one.date - other.date);
}
