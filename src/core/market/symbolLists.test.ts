/*
 * Checks which markets a list holds and in what order, using a few made-up markets and tickers.
 * The sorting functions return an arranging function that then takes a ticker map, so one
 * arrangement can be called again with later prices. Results are compared as symbols joined by
 * spaces, which checks membership and order at once.
 */
import type { SortMethod, SymbolSortKey } from './marketVocabulary';
import { favouriteSymbols, holding, sortedBy, symbolsOfPage, withPriority } from './symbolLists';
import { testSymbol, testSymbolData, testTickers } from './testMarkets';

const markets = testSymbolData(
  testSymbol('ETH/USDT'),
  testSymbol('BTC/USDT'),
  testSymbol('BTC3L/USDT', { isLeverage: true }),
  testSymbol('BUSD/USDT'),
  testSymbol('SUI/USD', { tags: ['new_listing'] }),
  testSymbol('BTC/PAX'),
);
const names = (list: readonly { symbol: string }[]) => list.map(({ symbol }) => symbol).join(' ');

// BUSD/USDT is on two pages: it counts as stable by its pair, BTC/PAX by its quote. BTC3L/USDT is
// missing under USDT because quote pages leave out leveraged tokens. DAI is no special page and no
// market's quote, so its list is empty.
test.each([
  ['USDT', 'ETH/USDT BTC/USDT BUSD/USDT'],
  ['USD', 'SUI/USD'],
  ['LEVERAGE', 'BTC3L/USDT'],
  ['STABLE', 'BUSD/USDT BTC/PAX'],
  ['NEW_LISTING', 'SUI/USD'],
  ['DAI', ''],
])('the page %s lists %s', (page, expected) => expect(names(symbolsOfPage(page, markets))).toBe(expected));

test('favourites stand in their own order, each once, without what is no longer traded', () => {
  const pairs = [
    { base: 'SUI', quote: 'USD' },
    { base: 'LUNA', quote: 'USD' },
    { base: 'ETH', quote: 'USDT' },
    { base: 'SUI', quote: 'USD' },
  ];
  expect(names(favouriteSymbols(pairs, markets))).toBe('SUI/USD ETH/USDT');
});

/**
 * The volumes are text: compared as such, "99.5" would beat "100". A change that is NaN counts as
 * 0, so C/USD stands between 0.1 and -0.2.
 */
const tickers = testTickers({
  'A/USD': { latest: 9, changePercent: -0.2, quoteVol: '100' },
  'B/USD': { latest: 10, changePercent: 0.1, quoteVol: '99.5' },
  'C/USD': { latest: 0.5, changePercent: Number.NaN, quoteVol: '1000' },
});
/**
 * The lower-case "a" shows that names are compared by language rules, since by character code it
 * would come after X. X/USD has no ticker, so its figures are 0.
 */
const four = ['C/USD', 'a/USD', 'B/USD', 'X/USD'].map((name) =>
  testSymbol(name.toUpperCase(), { baseDisplay: name[0] }),
);

// Any method other than the ascending one sorts downwards, even "unknown". C/USD and X/USD tie at
// 0 by change and keep their order from `four`.
test.each<[SymbolSortKey, SortMethod, string]>([
  ['pair', 'up', 'A/USD B/USD C/USD X/USD'],
  ['pair', 'unknown', 'X/USD C/USD B/USD A/USD'],
  ['price', 'down', 'B/USD A/USD C/USD X/USD'],
  ['price', 'up', 'X/USD C/USD A/USD B/USD'],
  ['changed', 'down', 'B/USD C/USD X/USD A/USD'],
  ['vol', 'down', 'C/USD A/USD B/USD X/USD'],
])('by %s, %s: %s', (key, method, expected) => {
  expect(names(sortedBy({ key, method }, four)(tickers))).toBe(expected);
});

test('prices in several coins are compared in dollars', () => {
  const pairs = ['XRP/USD', 'ETH/BTC', 'SOL/USD'].map((name) => testSymbol(name));
  const prices = testTickers({
    'XRP/USD': { latest: 0.6, fiat: 0.6 },
    'ETH/BTC': { latest: 0.05, fiat: 3200 },
    'SOL/USD': { latest: 147, fiat: 147 },
  });
  expect(names(sortedBy({ key: 'price', method: 'down' }, pairs)(prices))).toBe('ETH/BTC SOL/USD XRP/USD');
});

test('volumes in several coins are compared in dollars, those in one coin as they are read', () => {
  const pairs = ['ETH/BTC', 'PEPE/BTC', 'SHIB/BTC', 'SOL/USD', 'ADA/USD'].map((name) => testSymbol(name));
  const volumes = testTickers({
    'ETH/BTC': { latest: 0.05, fiat: 3200, quoteVol: '10' },
    // Rounded prices: worked out from them, a bitcoin would cost 500,000 dollars.
    'PEPE/BTC': { latest: 0.000_000_000_02, fiat: 0.000_01, quoteVol: '8' },
    'SHIB/BTC': { latest: 0.000_000_000_3, fiat: 0.000_01, quoteVol: '9' },
    'SOL/USD': { latest: 147, fiat: 147, quoteVol: '600000' },
    'ADA/USD': { latest: 0.4, fiat: 0.4, quoteVol: '500' },
  });
  // ETH/BTC has the dearest base, so a bitcoin counts as 3200 / 0.05 = 64,000 dollars for all
  // three BTC pairs. That gives 640,000 for ETH, 576,000 for SHIB and 512,000 for PEPE, with SOL's
  // 600,000 in between.
  const order = 'ETH/BTC SOL/USD SHIB/BTC PEPE/BTC ADA/USD';
  expect(names(sortedBy({ key: 'vol', method: 'down' }, pairs)(volumes))).toBe(order);
});

test('some coins can stand first, the others by turnover', () => {
  expect(names(withPriority(['B', 'X'], four)(tickers))).toBe('B/USD X/USD C/USD A/USD');
});

test('no row moves while the list is in somebody’s hand', () => {
  let isHeld = true;
  const arrange = holding(() => isHeld, sortedBy({ key: 'price', method: 'down' }, four));
  expect(names(arrange(tickers))).toBe('B/USD A/USD C/USD X/USD');
  // The first call arranged the rows although the list was held, as there was no order to keep
  // yet. X/USD now has the highest price, but it moves up only after the release.
  const later = testTickers({ 'X/USD': { latest: 11 } });
  expect(names(arrange(later))).toBe('B/USD A/USD C/USD X/USD');
  isHeld = false;
  expect(names(arrange(later))).toMatch(/^X/);
});
