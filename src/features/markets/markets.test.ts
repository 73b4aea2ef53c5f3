import type { SortMethod, SymbolSortKey } from '@/core/market/marketVocabulary';
import { testSymbol, testSymbolData, testTickers } from '@/core/market/testMarkets';
import { fiatPrice, quotePrice } from '@/ui/numbers/priceTexts';
import { nextSort } from './marketContext';
import { marketOfCoin } from './rank/coinMarkets';
import { topMovers } from './rank/topMovers';

test.each<[number | undefined, number, string]>([
  [64_190.5, 1, '64,190.50'],
  [99.995, 1, '99.9950'],
  // The last digit stays when it is a zero, so that the price doesn't jump sideways.
  [0.0123, 1, '0.01230'],
  [0.000_007_42, 1, '0.000007420'],
  [0.000_000_000_012, 1, '0.00000000001200'],
  [4.35, 100, '435.00'],
  [1, 0.9, '0.9000'],
  [0, 1, '--'],
  [Number.NaN, 1, '--'],
  [undefined, 1, '--'],
])('%s US dollars at a rate of %s read %s', (dollars, rate, text) => expect(fiatPrice(dollars, rate, 'en')).toBe(text));

test('a price in the quote coin has the decimals of its market', () => {
  const symbol = testSymbol('PEPE/USDT', { precision: 9 });
  const ticker = testTickers({ 'PEPE/USDT': { latest: 7.42e-6 } }).get('PEPE/USDT');
  expect(quotePrice(ticker?.latest, symbol, 'en')).toBe('0.000007420');
  expect(quotePrice(undefined, symbol, 'en')).toBe('--');
});

test.each<[SymbolSortKey, SortMethod, SymbolSortKey, SortMethod]>([
  ['vol', 'down', 'price', 'down'],
  ['price', 'down', 'price', 'up'],
  ['price', 'up', 'price', 'down'],
  ['price', 'up', 'pair', 'up'],
])('sorted by %s %s, a press on %s sorts %s', (key, method, pressed, next) => {
  expect(nextSort({ key, method }, pressed)).toEqual({ key: pressed, method: next });
});

test('the largest movers leave out leveraged coins and what has no price', () => {
  const names = Array.from({ length: 25 }, (_, n) => `C${n}/USDT`);
  const symbols = [...names.map((name) => testSymbol(name)), testSymbol('UP3L/USDT', { isLeverage: true })];
  const tickers = testTickers({
    ...Object.fromEntries(names.slice(0, 24).map((name, n) => [name, { changePercent: n / 100 }])),
    'UP3L/USDT': { changePercent: 9 },
    'GONE/USDT': { changePercent: 8 },
  });
  const movers = (isGainer: boolean) => topMovers(testSymbolData(...symbols), isGainer)(tickers);
  expect(movers(true)).toHaveLength(20);
  expect(movers(true)[0]?.symbol).toBe('C23/USDT');
  expect(movers(false)[0]?.symbol).toBe('C0/USDT');
});

test.each([
  ['BTC', 'BTC/USDT'],
  ['USDT', 'BTC/USDT'],
  ['ABC', 'ABC/DAI'],
  ['DAI', 'ABC/DAI'],
  ['XMR', undefined],
])('the ranking opens for %s the market %s', (coin, symbol) => {
  const markets = testSymbolData(testSymbol('ABC/DAI'), testSymbol('BTC/USD'), testSymbol('BTC/USDT'));
  expect(marketOfCoin(coin, markets)?.symbol).toBe(symbol);
});
