/*
 * Checks what remains of 2 BTC and 500 USDT after a debt is repaid, with and without a sale of the
 * other coin.
 */
import { coinsAfterDebt } from './coinsAfterDebt';

// Owing 600 USDT leaves 100 missing, which is 1 BTC at a price of 100.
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

test('what it sells to pay back costs a fee, whichever coin that is', () => {
  const left = (coin: string, amount: string) =>
    coinsAfterDebt({ baseAmount: 2, quoteAmount: 500 }, 'BTC', { coin, amount }, 100, '0.2');
  // 80 USDT are missing; at 100 and a fee of 0.2 that takes 80 / 100 / 0.8 = 1 BTC.
  expect(left('USDT', '580')?.base.toString()).toBe('1');
  expect(left('BTC', '4')?.quote.toString()).toBe('250');
  // An empty fee means not known yet, so there is no result.
  expect(
    coinsAfterDebt({ baseAmount: 2, quoteAmount: 500 }, 'BTC', { coin: 'BTC', amount: 4 }, 100, ''),
  ).toBeUndefined();
});
