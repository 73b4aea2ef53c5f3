/*
 * Checks matches, their order and the filter by quotes on a small set of markets.
 */
import { testSymbol } from '@/core/market/testMarkets';
import { symbolSearch } from './searchSymbols';

const markets = ['ETH/USD', 'BTC/ETH', 'ETHW/USDT', 'ETH/BTC', 'WBETH/USD', 'METH/USD', 'ETH/USDT', 'BTC/USDT'].map(
  (name) => testSymbol(name),
);

// "ETH" stands at place 1 in METH and 2 in WBETH, hence their order after the names that begin
// with it. An empty list of quotes allows every quote.
test.each<[string, string[] | undefined, string]>([
  ['eth', undefined, 'ETH/USDT ETH/BTC ETH/USD ETHW/USDT METH/USD WBETH/USD'],
  ['eth', ['USD', 'BTC'], 'ETH/BTC ETH/USD METH/USD WBETH/USD'],
  ['btc', [], 'BTC/USDT BTC/ETH'],
  // The search leaves out quote coins.
  ['usdt', undefined, ''],
  ['', undefined, ''],
])('"%s" among the quotes %j finds %s', (text, quotes, found) => {
  const names = symbolSearch(markets, quotes)(text).map(({ symbol }) => symbol);
  expect(names.join(' ')).toBe(found);
});
