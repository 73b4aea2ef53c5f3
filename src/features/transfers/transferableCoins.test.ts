import { transferableCoins } from './transferableCoins';

it.each([
  ['SPOT', 'FUND', 'USDT BTC ETH ARPA'],
  ['FUTURES', 'FUND', 'USDT BTC ETH ARPA'],
  ['FUTURES', 'SPOT', 'USDT BNB'],
  [undefined, undefined, ''],
] as const)('between %s and %s move: %s', (one, other, coins) => {
  expect(transferableCoins(one, other).join(' ')).toBe(coins);
  expect(transferableCoins(other, one).join(' ')).toBe(coins);
});
