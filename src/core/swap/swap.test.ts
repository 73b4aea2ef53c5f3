/*
 * Checks the sums behind converting coins: what an amount brings, what must be given for a wanted
 * amount, how much may be changed, which spreads apply, and which two coins can form a pair. Small
 * builders turn prices and coin names into order books and markets, which go straight into the
 * functions, so no screen, store or request takes part. Expected values are exact texts in most
 * estimates, because the direction of rounding matters as much as the size. The tests share
 * constant books and one map of markets, and don't depend on their order.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderBookLevel } from '@/lib/quotation/orderBook';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { amountToGive, estimateSwap } from './estimate';
import { swapRates, symbolSwapConfig } from './pairSwapConfig';
import { mostToGive } from './swapDeal';
import { depthNear, swapLimitsOf } from './swapLimits';
import { exchanged, sourcesOf, swapFromCoins, swapMapOf, swapMarketOf, withCoins, withFrom, withTo } from './swapPairs';

/**
 * Estimates read only price and quantity, so the volumes and running sums can stay 0. The order of
 * the arguments is the order in which levels are used up, so the best price comes first.
 */
const levelsOf = (...levels: [price: number, quantity: number][]): OrderBookLevel[] =>
  levels.map(([price, quantity], index) => ({ index, price, quantity, volume: 0, accQuantity: 0, accVolume: 0 }));
const market = (base: string, quote: string, isLeverage = false): SymbolRecord => ({
  ...BTC_USDT,
  base,
  quote,
  symbol: `${base}/${quote}`,
  isLeverage,
});

describe('an estimate', () => {
  // Amounts of the base coin are cut to 4 decimals; prices and amounts of the quote coin to 2.
  const symbol = { ...BTC_USDT, amount: 4, precision: 2 };
  const asks: [number, number][] = [
    [10, 5],
    [20, 10],
  ];
  const bids: [number, number][] = [
    [10, 2],
    [9, 5],
  ];
  // A buy of 100 takes 5 coins for 50 at the first level and 2.5 for the other 50 at 20: 7.5
  // coins, and 100 / 7.5 is cut to 13.33. A sale of 10 brings 2 × 10 + 8 × 9 = 92, although the
  // last level holds only 5.
  test.each<[isBuy: boolean, amount: string, levels: [number, number][], quantity: string, price: string]>([
    [true, '100', asks, '7.5', '13.33'],
    // More than the order book holds: the rest counts at its last price.
    [true, '350', asks, '20', '17.5'],
    [false, '3', bids, '29', '9.66'],
    [false, '10', bids, '92', '9.2'],
  ])('of a buy (%p) of %s', (isBuy, amount, levels, quantity, price) => {
    const estimate = estimateSwap({ symbol, isBuy, amount, spread: 0 }, levelsOf(...levels));
    expect(estimate).toMatchObject({ quantity, quantityDisplay: quantity, price });
  });

  // The spread comes off first: 99.5 / 30 = 3.31666…, cut to 17 digits for the request and to 4
  // decimals for display. The price divides the whole 100 by that, so it is 30.15 and not 30.
  test('takes off what the exchange keeps, and rounds nothing up', () => {
    const level: [number, number] = [30, 100];
    const estimate = estimateSwap({ symbol, isBuy: true, amount: '100', spread: 0.005 }, levelsOf(level));
    expect(estimate).toMatchObject({ quantity: '3.3166666666666666', quantityDisplay: '3.3166' });
    expect(estimate?.price).toBe('30.15');
  });

  // In the second row 0.03777 comes in, of which 0.03 arrives, so the paid price is 0.03 / 0.001 =
  // 30. An empty amount falls back to the sample of 1. In the last row the arriving amount is cut
  // to 0, and the uncut one is used to avoid dividing by it.
  test.each<[isBuy: boolean, amount: string, level: number, price: string, paidPrice: string]>([
    // The estimate is 0.00033333, of which 0.0003 arrives.
    [true, '0.01', 30, '30', '33.33'],
    [false, '0.001', 37.77, '37.77', '30'],
    [true, '', 30, '30', '30.03'],
    // Too little to get anything back.
    [true, '0.001', 30, '30', '30'],
  ])('has a price that stands, and that of what arrives (buy: %p, of "%s")', (isBuy, amount, level, ...prices) => {
    const estimate = estimateSwap({ symbol, isBuy, amount, sample: '1', spread: 0 }, levelsOf([level, 100]));
    expect([estimate?.price, estimate?.paidPrice]).toEqual(prices);
  });

  // For 7.5 coins the book is asked about 7.575: 50 + 2.575 × 20 = 101.5. Divided by 1.01 and then
  // by 0.999, that gives 100.5957 when rounded up. A wanted 3.00001 first becomes 3.0001, and
  // 0.011 becomes 0.02, since smaller steps can't arrive.
  test.each<[isBuy: boolean, wanted: string, levels: [number, number][], least: string]>([
    // Both prices count, and not the first alone.
    [true, '7.5', asks, '100.5957'],
    [true, '3.00001', asks, '30.0311'],
    [false, '28', bids, '2.894'],
    [false, '0.011', bids, '0.0021'],
    [true, '5', [], '0'],
  ])('of what brings enough (buy: %p, %s), and little more', (isBuy, wanted, levels, least) => {
    const spread = 0.001;
    const given = amountToGive({ symbol, isBuy, spread }, wanted, levelsOf(...levels)).toDP(4, SafeDecimal.ROUND_UP);
    expect(given.toString()).toBe(least);
    // The way back must bring at least the wanted amount. An empty book gives no estimate to
    // compare, so that row checks only the 0.
    const estimate = estimateSwap({ symbol, isBuy, amount: least, spread }, levelsOf(...levels));
    if (levels.length > 0) expect(Number(estimate?.quantityDisplay)).toBeGreaterThanOrEqual(Number(wanted));
  });

  // 123 × 0.9987 is 122.8401; the price's 4 decimals would show all of it, but USD is held to 2.
  test('dollars come in whole cents, whatever the decimals of the price', () => {
    const dollars = { ...symbol, base: 'USDT', quote: 'USD', precision: 4 };
    const estimate = estimateSwap(
      { symbol: dollars, isBuy: false, amount: '123', spread: 0 },
      levelsOf([0.9987, 1000]),
    );
    expect(estimate?.quantityDisplay).toBe('122.84');
  });

  // No sample is passed here, so an empty amount has nothing to fall back on. The text '0' would
  // not use one anyway, since it isn't empty.
  test.each([
    ['without a book', '100', []],
    ['of nothing', '', asks],
    ['of 0', '0', asks],
  ])('%s isn’t known', (_, amount, levels) => {
    const of = levelsOf(...(levels as [number, number][]));
    expect(estimateSwap({ symbol, isBuy: true, amount, spread: 0 }, of)).toBeUndefined();
  });
});

describe('how much may be changed', () => {
  const book = {
    exchange: '',
    base: '',
    quote: '',
    limit: 150,
    maxQuantity: 0,
    maxAccQuantity: 0,
    asks: levelsOf([100, 1], [100.4, 2], [100.6, 5]),
    bids: levelsOf([99.8, 3], [99.4, 1]),
  };
  const free = { min: null, max: null };
  const limit = { amount: free, price: free, cost: free, spending: { min: 10.5, max: 1000 }, dumping: free };

  test('is what the book takes near the price; nothing is known without a price', () => {
    // Asks count in the quote coin: 100 × 1 + 100.4 × 2 = 300.8, with 100.6 too far away. Bids
    // count in the base coin, and only the 3 at 99.8 are near enough.
    expect(depthNear(book, 100)).toEqual({ askMaxCalc: 300.8, bidMaxCalc: 3 });
    expect(depthNear(book, 0)).toEqual({ askMaxCalc: 0, bidMaxCalc: 0 });
    // Limits of its own move the reach: 0.001 ends at 100.1 and leaves one ask, while 0.01 goes
    // down to 99 and takes both bids.
    expect(depthNear(book, 100, { askMaxPer: 0.001, bidMaxPer: 0.01 })).toEqual({ askMaxCalc: 100, bidMaxCalc: 4 });
  });

  test('keeps to the strictest bound', () => {
    const symbol = { ...BTC_USDT, limit };
    const bounds = { askMinAva: 20, askMaxCalc: 300.8123, bidMaxCalc: 0 };
    // The higher minimum wins, 20 over 10.5, and the lower maximum, 300.8123 over 1000, which is
    // then cut.
    expect(swapLimitsOf(symbol, true, bounds)).toEqual({ min: 20, max: 300.8 });
    expect(swapLimitsOf(symbol, false, bounds)).toEqual({
      min: Number.NEGATIVE_INFINITY,
      max: Number.POSITIVE_INFINITY,
    });
    // A market order has nobody but the order book.
    expect([true, false].map((isBuy) => swapLimitsOf(symbol, isBuy, bounds, true).max)).toEqual([300.8, 0]);
  });

  // Rounding 0.99999 to 4 decimals would give 1, more than the balance, so the rest is cut off. An
  // unknown balance stays undefined and doesn't turn into 0.
  test.each([
    ['0.123456', 10, '0.1234'],
    ['0.99999', 10, '0.9999'],
    ['5', '0.45678', '0.4567'],
    [undefined, 10, undefined],
  ])('is never more than there is: of %s, at most %s', (available, max, most) => {
    expect(mostToGive(available, max, 4)).toBe(most);
  });

  test('a pair’s own entry takes only its spreads from the file', () => {
    const file = {
      askSpreadPer: 0.005,
      bidSpreadPer: 0.004,
      interval: 3000,
      abLimits: [{ symbol: 'BTC_USDT', askSpreadPer: 0.1 }],
      abLimitsV2: [{ symbol: 'BTC_USDT', askSpreadPer: 0.003 }],
    };
    const pair = { base: 'BTC', quote: 'USDT' };
    // The interval of 3000 isn't taken over: a pair with its own entry gets just the spread that
    // it lacks.
    expect(symbolSwapConfig(file, pair)).toEqual({ symbol: 'BTC_USDT', askSpreadPer: 0.003, bidSpreadPer: 0.004 });
    expect(symbolSwapConfig(file, pair, true).askSpreadPer).toBe(0.1);
    expect(symbolSwapConfig(file, { base: 'ETH', quote: 'USD' })).toMatchObject({ symbol: 'ETH_USD', interval: 3000 });
    // The price list names the highest rate that a user can pay.
    expect(swapRates(file)).toEqual({ usual: 0.005, others: [{ rate: 0.004, symbols: ['BTC/USDT'] }] });
    expect(swapRates({})).toEqual({ usual: 0.005, others: [] });
  });
});

describe('a pair', () => {
  const map = swapMapOf([
    market('BTC', 'USDT'),
    market('ETH', 'USDT'),
    market('BTC', 'USD'),
    market('USDT', 'USD'),
    market('ETH', 'BTC'),
    market('BTC3L', 'USDT', true),
  ]);
  // Puts side and market into one text, such as "buy BTC/USD", or gives undefined when no market
  // fits.
  const symbolOf = (from?: string, to?: string) => {
    const { symbol, side } = swapMarketOf(map, { from, to });
    return symbol && `${side} ${symbol.symbol}`;
  };

  test('has the market that trades its two coins', () => {
    expect(swapFromCoins(map).map(({ coin }) => coin)).toEqual(['BTC', 'BTC3L', 'ETH', 'USDT', 'USD']);
    expect(symbolOf('USD', 'BTC')).toBe('buy BTC/USD');
    expect(symbolOf('BTC', 'USD')).toBe('sell BTC/USD');
    // Both coins trade against USDT, but a pair needs one market of its own; no route through a
    // third coin is sought.
    expect(symbolOf('ETH', 'USD')).toBeUndefined();
    expect(symbolOf('BTC')).toBeUndefined();
  });

  test('takes a coin only if it can be had for the other', () => {
    const pair = { from: 'BTC', to: 'USD' };
    expect(withFrom(map, pair, 'USDT')).toEqual({ from: 'USDT', to: 'USD' });
    expect(withFrom(map, pair, 'ETH')).toEqual({ from: 'ETH' });
    // An unknown coin hands back the very same object, hence toBe.
    expect(withFrom(map, pair, 'NONE')).toBe(pair);
    expect(withFrom(map, pair, undefined)).toEqual({});
    expect(withTo(map, pair, 'ETH')).toEqual({ from: 'BTC', to: 'ETH' });
    // The two setters differ: a new first coin drops a second one that doesn't fit, while a second
    // coin that doesn't fit is refused.
    expect(withTo(map, { from: 'ETH' }, 'USD')).toEqual({ from: 'ETH' });
    expect(exchanged(map, pair)).toEqual({ from: 'USD', to: 'BTC' });
    // A leveraged token can only be given, not received.
    expect(exchanged(map, { from: 'BTC3L', to: 'USDT' })).toEqual({ from: 'BTC3L', to: 'USDT' });
    expect(sourcesOf(map, 'USDT').map(({ coin }) => coin)).toContain('BTC3L');
  });

  // When both coins are given, the first one counts if they don't fit: ETH stays and USD is
  // dropped. When only the second is given, a first coin that can't be converted into it is
  // replaced, as USD is by BTC for ETH.
  test('set by another page has both of its coins, whatever was there before', () => {
    const before = { from: 'USD', to: 'USDT' };
    expect(withCoins(map, before, { from: 'BTC', to: 'ETH' })).toEqual({ from: 'BTC', to: 'ETH' });
    expect(withCoins(map, before, { from: 'ETH', to: 'USD' })).toEqual({ from: 'ETH' });
    // Only the second coin is set: the first one stays if it can be converted into it.
    expect(withCoins(map, before, { to: 'USD' })).toEqual({ from: 'USDT', to: 'USD' });
    expect(withCoins(map, before, { to: 'BTC' })).toEqual({ from: 'USD', to: 'BTC' });
    expect(withCoins(map, { from: 'USD' }, { to: 'ETH' })).toEqual({ from: 'BTC', to: 'ETH' });
  });
});
