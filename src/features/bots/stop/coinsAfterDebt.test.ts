import { coinsAfterDebt } from './coinsAfterDebt';

test.each([
  ['nothing', undefined, 100, '2 500'],
  ['less than it has of the coin', { coin: 'USDT', amount: '400.5' }, undefined, '2 99.5'],
  ['more than it has of the coin', { coin: 'USDT', amount: '600' }, 100, '1 0'],
  ['more, at a price that is not known', { coin: 'USDT', amount: '600' }, undefined, ''],
  ['more of the other coin', { coin: 'BTC', amount: '3' }, 100, '0 400'],
  ['more than all is worth', { coin: 'USDT', amount: '900' }, 100, '0 0'],
])('a bot with 2 BTC and 500 USDT that owes %s', (_, debt, price, left) => {
  const coins = coinsAfterDebt({ baseAmount: 2, quoteAmount: 500 }, 'BTC', debt, price);
  expect(coins ? `${coins.base} ${coins.quote}` : '').toBe(left);
});
