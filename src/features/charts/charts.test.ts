/*
 * Checks the calculations behind the charts: order book figures, interval choices, indicator
 * input, related markets, price texts and coin descriptions. The book tests pass raw messages
 * through the real reader first, so depth and buy share are worked out from parsed data. Functions
 * are called directly, except for the hook that holds the decimals, which has to be rendered. The
 * price tests also need a store with a locale in place before they run.
 */
import { renderHook } from '@testing-library/react-native';
import { legacy_createStore } from 'redux';
import { testSymbol } from '@/core/market/testMarkets';
import { ChartStyleEnum, Interval } from '@/core/settings/chartVocabulary';
import { defaultIndicatorSetting, TickerPriceType } from '@/core/settings/displaySettings';
import { AppState, type RootState } from '@/core/store/AppState';
import { readOrderBook } from '@/lib/quotation/orderBook';
import type { TickerRecord } from '@/lib/quotation/ticker';
import { buyShare } from './book/SymbolOrderBookView';
import { decimalsOf, precisionToTickSize, supportedTickSizes } from './book/tickSizes';
import { useBookDecimals } from './book/useBookDecimals';
import { descriptionOf } from './coin/coinInfo';
import { relatedSymbols } from './hooks/useRelatedSymbols';
import { readParam } from './indicators';
import { chartPlan, withDefault } from './intervals';
import { depthOf, depthRange } from './panel/depth';
import { priceFigures } from './priceFigures';

/**
 * Takes [price, amount] pairs with the best price first on each side. The reader can return
 * nothing, so the throw makes a bad fixture fail here and narrows the type for the callers.
 */
const bookOf = (bids: [number, number][], asks: [number, number][]) => {
  const book = readOrderBook({ e: 'zorvik.v2', b: 'BTC', q: 'USDT', l: 10, d: bids, a: asks });
  if (!book) throw new Error('The book cannot be read');
  return book;
};

describe('an order book', () => {
  it('is drawn from the spread outwards, both sides as wide as the wider one', () => {
    // Amounts add up away from the spread: the bid at 99 has 1 and the one at 98 has 1 + 2 = 3,
    // while the asks go from 3 to 3 + 1 = 4. Bids come out by rising price, the reverse of the
    // input. The gap of 101 - 99 = 2 is divided by the best bid, and 2 / 99 gives 2.02%.
    const depth = depthOf(
      bookOf(
        [
          [99, 1],
          [98, 2],
        ],
        [
          [101, 3],
          [103, 1],
        ],
      ),
    ); // prettier-ignore
    expect(depth).toEqual({
      bids: [
        { x: 98, y: 3 },
        { x: 99, y: 1 },
      ],
      asks: [
        { x: 101, y: 3 },
        { x: 103, y: 4 },
      ],
      spread: '2.02%',
    });
    // The asks reach farther from the spread than the bids, so the lower end is 97 although the
    // lowest bid is 98.
    expect(depthRange(depth)).toEqual([97, 103]);
  });

  it('without one side, or with no gap between them, has no spread', () => {
    expect(depthOf(bookOf([], [[101, 3]])).spread).toBe('0%');
    expect(depthOf(bookOf([[100, 1]], [[100, 3]])).spread).toBe('0%');
    // An empty book must still give a numeric range, not NaN or infinity.
    expect(depthRange(depthOf(bookOf([], [])))).toEqual([0, 0]);
  });

  // Money is price times amount: the bids hold 100 + 2 * 50 = 200 and the asks 200 + 400 = 600, so
  // buyers have 200 / 800 = 25%. With one price on each side the answer is an even 50, not the 33%
  // that the money would give.
  it('weighs its sides by their money, and a single price not at all', () => {
    expect(
      buyShare(
        bookOf(
          [
            [100, 1],
            [50, 2],
          ],
          [
            [200, 1],
            [400, 1],
          ],
        ),
      ),
    ).toBe(25); // prettier-ignore
    expect(buyShare(bookOf([[100, 1]], [[200, 1]]))).toBe(50);
  });

  // The finest step follows from the decimals, the coarsest from the market: 100 for BTC, 10 for
  // SOL, 1 for XRP. With 0 decimals the finest and the coarsest step for XRP coincide, which
  // leaves one.
  it.each([
    ['BTC/USDT', 2, ['0.01', '0.1', '1', '10', '100']],
    ['SOL/USDT', 2, ['0.01', '0.1', '1', '10']],
    ['XRP/USDT', 3, ['0.001', '0.01', '0.1', '1']],
    ['XRP/USDT', 0, ['1']],
  ])('of %s with %i decimals is read in steps of %s', (symbol, precision, sizes) => {
    expect(supportedTickSizes({ symbol, precision })).toEqual(sizes);
  });

  // A precision of 0 is a real value and must not be replaced by the fallback of 4, as a
  // truthiness check would do.
  it.each([
    [0, 0],
    [undefined, 4],
  ])('of a pair with %p decimals begins with %i', (precision, decimals) => {
    const { result } = renderHook(() => useBookDecimals(testSymbol('BTC/USD', { precision })));
    expect(result.current.decimals).toBe(decimals);
  });

  it('shows as many decimals as its step has', () => {
    // Going from decimals to a step and back must return the same number. Steps above 1 have no
    // decimals, however many zeros they end in.
    expect([0, 1, 3, 8].map(precisionToTickSize).map(decimalsOf)).toEqual([0, 1, 3, 8]);
    expect(['10', '100'].map(decimalsOf)).toEqual([0, 0]);
  });
});

describe('the intervals', () => {
  const { minute_15, hour, hour_4, day, day_7 } = Interval;
  const defaults = { default1: minute_15, default2: hour_4, default3: day, default4: day_7 };

  it('beside a chart stay four different ones', () => {
    // The day is already in the third place, so the two places swap: the first takes the day and
    // the third gets the 15 minutes that the first gave up.
    expect(withDefault(defaults, 'default1', day)).toEqual({ ...defaults, default1: day, default3: minute_15 });
    // The hour is in no other place, so it simply replaces the seven days.
    expect(withDefault(defaults, 'default4', hour)).toEqual({ ...defaults, default4: hour });
  });

  it('without a length of their own have candles that fill the width', () => {
    const line = { ...defaultIndicatorSetting, chartStyle: ChartStyleEnum.line };
    // 240 candles of one minute cover four hours.
    expect(chartPlan(Interval.time, defaultIndicatorSetting)).toMatchObject({ candle: '1m', inView: 240 });
    // For a line the range decides and not the interval passed in: a year becomes 365 candles of
    // one day, although the interval is an hour.
    expect(chartPlan(hour, { ...line, range: Interval.year })).toMatchObject({ candle: '1d', inView: 365 });
    expect(chartPlan(hour, { ...line, range: hour }).chartStyle).toBe(ChartStyleEnum.line);
    // A candle chart takes its candle from the interval and gets no inView.
    expect(chartPlan(hour, defaultIndicatorSetting)).toEqual({ candle: '1h', chartStyle: ChartStyleEnum.candle });
  });
});

// Accepted values run from 1 to 999. A fraction is cut off rather than rounded, so 12.7 becomes
// 12, and anything outside the range gives undefined instead of the nearest limit.
test.each([
  ['1', 1],
  ['999', 999],
  ['12.7', 12],
  ['0', undefined],
  ['1000', undefined],
  ['-5', undefined],
  ['', undefined],
])('the indicator parameter "%s" is read as %s', (text, value) => {
  expect(readParam(text)).toBe(value);
});

test('a coin has all its markets, a leveraged token its sisters and what they are made of', () => {
  // The display name differs from the base in the symbol, BTC3L against BTC3P, so the test covers
  // a token whose two names disagree.
  const leveraged = testSymbol('BTC3P/USDT', { baseDisplay: 'BTC3L', isLeverage: true });
  const all = [testSymbol('BTC/USDT'), testSymbol('BTC/USD'), testSymbol('ETH/USDT'), leveraged];
  const related = (index: number) => relatedSymbols(all[index] ?? leveraged, all).map(({ symbol }) => symbol);
  expect(related(0)).toEqual(['BTC/USDT', 'BTC/USD', 'BTC3P/USDT']);
  // The token is traded against USDT, and BTC/USD is left out of its list, while BTC itself lists
  // both of its markets.
  expect(related(3)).toEqual(['BTC/USDT', 'BTC3P/USDT']);
});

describe('the price of a market', () => {
  const symbol = testSymbol('BTC/USDT');
  beforeAll(() => {
    AppState.store = legacy_createStore(() => ({ localeData: { locale: 'en' } }) as RootState);
  });
  // changePercent is a fraction, so 0.25 means 25%. The price a day ago was 100 / 1.25 = 80, which
  // makes the change +20. The fiat price of 100 times the rate of 0.5 gives the 50 shown first.
  const ticker = { latest: 100, fiat: 100, changePercent: 0.25, high: '1200.5', low: '90', quoteVol: '1500' };
  const view = { priceType: TickerPriceType.fiat, exchangeRate: { currency: 'EUR', exchangeRate: 0.5 }, locale: 'en' };
  const figures = (change: object) => priceFigures({ ...ticker, ...change } as TickerRecord, symbol, view);

  it('stands in the currency that the user reads, with the other one and the change of a day', () => {
    expect(figures({})).toEqual({
      price: '50.0000',
      other: '100.00 USDT',
      percent: '+25.00%',
      change: '+20.00 USDT',
      high: '1,200.50',
      low: '90.00',
      volume: '1.5K',
    });
    // No change carries no sign, neither in the percentage nor in the amount.
    expect(figures({ changePercent: 0 })).toMatchObject({ percent: '0.00%', change: '0 USDT' });
  });

  it('is never 0 for what is not known', () => {
    const nothing = { price: '--', percent: '--', change: '--', high: '--' };
    expect(priceFigures(undefined, symbol, view)).toMatchObject(nothing);
    // NaN and an empty string count as unknown, just like a missing ticker.
    expect(figures({ fiat: Number.NaN, changePercent: Number.NaN, high: '' })).toMatchObject(nothing);
  });
});

// An empty text counts as missing. Traditional Chinese falls back to the other Chinese text, but
// zh-CN stays empty rather than turn to English. Korean falls back to English, and Japanese, which
// has no field of its own, gets English even when a Korean text exists.
test.each([
  ['zh-TW', { tw_descriptions: '', zh_descriptions: 'zh' }, 'zh'],
  ['zh-CN', { zh_descriptions: '', en_descriptions: 'en' }, ''],
  ['ko', { ko_descriptions: '', en_descriptions: 'en' }, 'en'],
  ['ja', { ko_descriptions: 'ko', en_descriptions: 'en' }, 'en'],
])('in %s a coin is described by %o', (locale, info, text) => {
  expect(descriptionOf(info, locale)).toBe(text);
});
