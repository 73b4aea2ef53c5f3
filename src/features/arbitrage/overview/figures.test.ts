/*
 * Pins down the arithmetic behind the overview cards: which amounts are summed, how shares are
 * rounded, and where the rate bars lie. Expected values are exact, so a change in rounding shows
 * up here.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { investmentShares, rateBars, slicesOfCoins, walletFigures } from './figures';

test('the wallet of coin-margined bots tells of those with ether, as coins have no sum', () => {
  // One answer serves both types. The two ETH profits add up to exactly 0.3, which plain
  // floating-point numbers would miss.
  const answer = {
    invest_list: [
      { swap_base: 'ETH.CMSWAP', investment: '100.1' },
      { swap_base: 'BTC.CMSWAP', investment: '50.2' },
    ],
    day_profit_list: [
      { coin: 'ETH', amounts: '0.1' },
      { coin: 'ETH', amounts: '0.2' },
      { coin: 'USDT', amounts: '-3' },
    ],
  };
  const figuresOf = (type: 'fsa' | 'cm_fsa') => {
    const { investment, dayProfit } = walletFigures(type, answer);
    return [investment.toString(), dayProfit.toString()];
  };
  expect([figuresOf('cm_fsa'), figuresOf('fsa')]).toEqual([
    ['100.1', '0.3'],
    ['150.3', '-3'],
  ]);
});

test('shares add up to 100, and a coin that lost has none of the profit', () => {
  // 600 of 900 is 66.666…%, cut down to 66.66. The last coin gets the remaining 33.34 instead of
  // its own 33.33, which keeps the sum at 100.
  const sharesOf = (amounts: [string, string][]) => slicesOfCoins(amounts).map(({ key, value }) => [key, value]);
  expect(
    sharesOf([
      ['BTC', '600'],
      ['ETH', '300'],
    ]),
  ).toEqual([
    ['BTC', '66.66'],
    ['ETH', '33.34'],
  ]);
  const { profits, invested, investCoinList } = investmentShares([
    { swap_base: 'BTC.SWAP', investment: '10', amount: '-1' },
    { swap_base: 'ETH.SWAP', investment: '10', amount: '2' },
  ]);
  expect(profits.map(({ key, value }) => [key, value])).toEqual([['ETH', '100']]);
  // Colours are handed out before losing coins are filtered, so ETH keeps the second one even when
  // it is alone.
  expect(profits[0]?.color).toEqual(invested.find(({ key }) => key === 'ETH')?.color);
  expect(investCoinList).toEqual(['BTC', 'ETH']);
});

// Each pair is left and width in percent, highest rate first. For losses alone the zero point is
// at 100, so -1 out of 2 starts at 50. A rate of 1 beside 100 is widened from 1 to 5.
test.each([
  [
    'both sides of zero',
    ['0.02', '-0.01', '-0.02'],
    [
      [50, 50],
      [25, 25],
      [0, 50],
    ],
  ],
  [
    'gains alone',
    ['1', '2'],
    [
      [0, 100],
      [0, 50],
    ],
  ],
  [
    'losses alone',
    ['-1', '-2'],
    [
      [50, 50],
      [0, 100],
    ],
  ],
  [
    'a small one stays visible',
    ['100', '1'],
    [
      [0, 100],
      [0, 5],
    ],
  ],
  ['nothing at all', ['0'], [[0, 0]]],
])('bars of rates: %s', (_, rates, places) => {
  const bars = rateBars(rates.map((rate) => ({ coin: rate, rate: new SafeDecimal(rate) })));
  expect(bars.map(({ left, width }) => [left, width])).toEqual(places);
});
