/*
 * Checks how the markets of two coins become the price of one coin in the other. Prices and
 * changes are tested as quotients, then the decimals a price is shown with, and last the pairing
 * of two candle series by time. The builders fill in just the fields that the calculations read
 * and cast the rest away.
 */
import type { Candles } from '@/lib/quotation/CandleSeries';
import type { TickerRecord } from '@/lib/quotation/ticker';
import { combinedCandles, combinedPlaces, combinedTicker } from './combinedPrices';

const ticker = (latest: number, changePercent = 0) => ({ latest, changePercent }) as TickerRecord;

// The last change is 1.05 / 1.02 - 1 = 0.0294: changes are divided as growth factors, not
// subtracted.
test.each([
  ['10 % up against a coin that stood still', ticker(100, 0.1), ticker(50), 2, 0.1],
  ['twice as much against a coin that stood still', ticker(100, 1), ticker(50), 2, 1],
  ['a coin that has doubled, the other way round', ticker(50), ticker(100, 1), 0.5, -0.5],
  // Rounded to the shown decimals, this price wouldn't move at all.
  ['a very cheap coin', ticker(0.00000742, 0.05), ticker(64_000, 0.02), 1.159e-10, 0.0294],
])('%s', (_, base, quote, latest, change) => {
  const combined = combinedTicker(base, quote);
  // Compared as a quotient, since `toBeCloseTo` looks at decimals: next to 1.159e-10, even 0 would
  // count as close.
  expect((combined?.latest ?? 0) / latest).toBeCloseTo(1, 3);
  expect(combined?.changePercent).toBeCloseTo(change, 4);
});

test('without one of the prices there is none', () => {
  expect(combinedTicker(ticker(1), undefined)).toBeUndefined();
  // A price of 0 counts as missing, because dividing by it would give Infinity.
  expect(combinedTicker(ticker(1), ticker(0))).toBeUndefined();
  expect(combinedTicker(ticker(1, Number.NaN), ticker(2))?.changePercent).toBeUndefined();
});

test.each([
  [2000, 2],
  [20, 4],
  [0.005, 6],
  [0.00005, 8],
  [0.0000005, 10],
  [1.16e-10, 13],
])('a price of %d is shown with %d decimals', (price, places) => {
  // For 1.16e-10, -log10 is about 9.94, rounded up to 10; with three more decimals that makes 13.
  expect(combinedPlaces(price)).toBe(places);
  expect(Number(price.toFixed(places)) / price).toBeCloseTo(1, 2);
});

/**
 * High, low and volume are values that can't result from the open and close prices, so copying
 * them into a combined candle would fail the test.
 */
const series = (hasEarlier: boolean, ...candles: [time: number, open: number, close: number][]): Candles => ({
  candles: candles.map(([time, open, close]) => ({ time, open, close, high: 999, low: 0, volume: 5 })) as never,
  hasEarlier,
  hasFailed: false,
  revision: 1,
});

test('a candle goes from the first to the last price, wherever both coins have one', () => {
  const base = series(false, [1, 10, 20], [2, 20, 30], [3, 30, 10]);
  const combined = combinedCandles(base, series(true, [2, 10, 10], [3, 10, 20], [4, 1, 1]));
  // At time 2, 20 / 10 opens and 30 / 10 closes. Times 1 and 4 exist in one series only and drop
  // out; the match also checks the array's length.
  expect(combined.candles).toMatchObject([
    { time: 2, open: 2, close: 3, high: 3, low: 2, volume: 0 },
    { time: 3, open: 3, close: 0.5, high: 3, low: 0.5 },
  ]);
  // The second coin's candles begin later, and have earlier ones that aren't loaded yet.
  expect(combined.hasEarlier).toBe(true);
  expect(combinedCandles(base, { hasEarlier: false, hasFailed: false, revision: 0 }).candles).toBeUndefined();
});
