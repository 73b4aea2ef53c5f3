/*
 * Checks how pairs are filtered, sorted and searched by running one fixed list through
 * `shownStrategies` with varying wishes. Each case compares the pairs joined into one string, so
 * their order counts as much as their presence. A second test pins the order of the categories.
 */
import { categoriesOf, type StrategyEntry, StrategySort, shownStrategies } from './strategyList';

const entry = (base: string, quote: string, annualized: string, volume?: string): StrategyEntry => ({
  base,
  quote,
  annualized,
  volume,
  picked: 1,
});
/**
 * DOGE has no volume, which the volume order counts as -1, so it lands behind ETH/BTC with 50.
 */
const ENTRIES = [
  entry('ETH', 'USDT', '0.1', '900'),
  entry('BTC', 'USDT', '0.3', '1000'),
  entry('ETH', 'BTC', '-0.2', '50'),
  entry('DOGE', 'USD', '0.2'),
];

const names = (wish: object) =>
  shownStrategies(ENTRIES, {
    category: 'all',
    sort: StrategySort.volume,
    search: '',
    isStarred: ({ quote }) => quote === 'BTC',
    ...wish,
  })
    .map(({ base, quote }) => `${base}/${quote}`)
    .join(' ');

it.each([
  [{}, 'BTC/USDT ETH/USDT ETH/BTC DOGE/USD'],
  [{ sort: StrategySort.annualized }, 'BTC/USDT DOGE/USD ETH/USDT ETH/BTC'],
  [{ sort: StrategySort.name }, 'BTC/USDT DOGE/USD ETH/BTC ETH/USDT'],
  [{ category: 'star' }, 'ETH/BTC'],
  [{ category: 'USDT' }, 'BTC/USDT ETH/USDT'],
  [{ search: 'btc' }, 'BTC/USDT ETH/BTC'],
  [{ search: 'xyz' }, ''],
])('%j shows %s', (wish, shown) => {
  expect(names(wish)).toBe(shown);
});

it('has a category for each quote coin', () => {
  expect(categoriesOf(ENTRIES)).toEqual(['star', 'all', 'BTC', 'USD', 'USDT']);
});
