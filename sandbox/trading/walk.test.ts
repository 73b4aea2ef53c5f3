/*
 * Checks that candles, single prices and the search for a price level tell the same story, for
 * markets built from a fixed seed and a fixed time. The first two tests share one list of markets
 * and only read from it. The last one changes a feed, so it builds a list of its own.
 */
import { candles } from './candles';
import { listMarkets, type Market } from './markets';

const NOW = Date.UTC(2026, 4, 12, 15, 42, 7);
const second = NOW / 1000;
const markets = listMarkets(7, NOW);
const bySymbol = (symbol: string) => markets.find((market) => market.symbol === symbol) as Market;

test.each(['BTC/USDT', 'SHIB/USDT', 'ETH/BTC'])(
  'the candles of %s agree with each other and with the price',
  (symbol) => {
    const market = bySymbol(symbol);
    // Starts at 08:00, seven hours before the running hour of 15:00, so the whole hour is already
    // past.
    const hour = Math.floor(second / 3600) * 3600 - 7 * 3600;
    const [whole] = candles(market, '1h', { from: hour, to: hour, now: second });
    // The last minute begins at 3540 seconds, so an end of 3599 takes in 60 minutes and not the
    // next hour's first.
    const minutes = candles(market, '1m', { from: hour, to: hour + 3599, now: second });
    const prices = Array.from({ length: 3600 }, (_, index) => market.feed.price(hour + index));

    expect(minutes).toHaveLength(60);
    expect(whole).toMatchObject({
      open: prices[0],
      close: prices.at(-1),
      high: Math.max(...prices),
      low: Math.min(...prices),
    });
    expect(Math.max(...minutes.map(({ high }) => high))).toBe(whole?.high);
    expect(Math.min(...minutes.map(({ low }) => low))).toBe(whole?.low);
    // Volumes are fractions scaled part by part, so their sum may differ by rounding; prices are
    // whole steps and must match exactly.
    expect(minutes.reduce((sum, { volume }) => sum + volume, 0)).toBeCloseTo(whole?.volume ?? 0, 3);
    for (const [index, minute] of minutes.entries()) {
      // The first minute has none before it and must open where the hour does.
      expect(minute.open).toBe(minutes[index - 1]?.close ?? whole?.open);
    }
  },
);

test('the same seed and day give the same market, and the second of a price is known ahead', () => {
  const again = listMarkets(7, NOW).find(({ symbol }) => symbol === 'ETH/USDT') as Market;
  const market = bySymbol('ETH/USDT');
  const price = again.feed.price(second);
  expect(market.feed.price(second)).toBe(price);

  const low = price - 400;
  const high = price + 300;
  const reached = market.feed.firstReach(second + 1, second + 90_000, low, high) as number;
  // Asks the second feed, so the answer of one is checked against the prices of the other.
  const isInside = (at: number) => again.feed.price(at) > low && again.feed.price(at) < high;
  expect(isInside(reached)).toBe(false);
  for (let at = second + 1; at < reached; at++) if (!isInside(at)) throw new Error(`reached at ${at} already`);
});

test('a market that was held walks on from there, and its candles tell of it', () => {
  const market = listMarkets(7, NOW).find(({ symbol }) => symbol === 'SOL/USDT') as Market;
  const held = market.feed.price(second) * 2;
  market.feed.hold(second + 60, held);
  market.feed.release(second + 120);
  expect(market.feed.price(second + 119)).toBe(held);
  // One second after the release the price must still be within 1% of the held one, not back at
  // half of it.
  expect(Math.abs(market.feed.price(second + 121) / held - 1)).toBeLessThan(0.01);
  expect(market.feed.candle(second, second + 180)?.high).toBeGreaterThanOrEqual(held);
});
