/*
 * Checks the pure rules behind the market lists: which order a press on a title gives, which
 * markets count as the largest movers, which market a coin opens, and how leveraged tokens are
 * grouped. The functions get made-up markets and tickers directly, so nothing is rendered.
 */
import type { SortMethod, SymbolSortKey } from '@/core/market/marketVocabulary';
import { testSymbol, testSymbolData, testTickers } from '@/core/market/testMarkets';
import { nextSort } from './marketContext';
import { tokenSections } from './parts/tokenSections';
import { marketOfCoin } from './rank/coinMarkets';
import { topMovers } from './rank/topMovers';

// Each row reads: current column and order, pressed column, expected order. Another column starts
// afresh, so price from vol begins down and pair begins up.
test.each<[SymbolSortKey, SortMethod, SymbolSortKey, SortMethod]>([
  ['vol', 'down', 'price', 'down'],
  ['price', 'down', 'price', 'up'],
  ['price', 'up', 'price', 'down'],
  ['price', 'up', 'pair', 'up'],
])('sorted by %s %s, a press on %s sorts %s', (key, method, pressed, next) => {
  expect(nextSort({ key, method }, pressed)).toEqual({ key: pressed, method: next });
});

// C24 has no ticker, UP3L is leveraged and GONE has a ticker but no market. That leaves 24
// candidates, C0 with 0 to C23 with 0.23, of which 20 are kept.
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

// BTC has to skip BTC/USD, which stands earlier in the list. USDT and DAI are the base of no
// market here, so they open one quoted in them.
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

// DOGE3P comes first in the input but last in the rows, because the kinds have a fixed order.
// ETH3M stays before BTC2P as in the input.
test('leveraged tokens stand below the title of their kind, in the order of the list', () => {
  const tokens = ['DOGE3P', 'ETH3M', 'DOGE2P', 'BTC2P'].map((base) => testSymbol(`${base}/USDT`));
  const rows = tokenSections(tokens).map((row) => (typeof row === 'string' ? row : row.base));
  expect(rows.join(' ')).toBe('mainstream_area ETH3M BTC2P other_1_to_2_area DOGE2P other_3_area DOGE3P');
});
