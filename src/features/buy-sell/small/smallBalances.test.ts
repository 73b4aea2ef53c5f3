/*
 * Checks which coins "Select all" picks and in which order a sum lists them.
 */
import { type SmallCoin, smallOnes, sumOf } from './smallBalances';

const coin = (base: string, available: string, USDPrice: number): SmallCoin =>
  ({ base, baseDisplay: base, available, USDPrice }) as SmallCoin;
/**
 * These are worth $1, $33,500, $10 and $7.50. ETH sits exactly on the limit and isn't chosen,
 * because the comparison is strict; NEW is left out for having no price.
 */
const coins = [
  coin('DOGE', '10', 0.1),
  coin('BTC', '0.5', 67_000),
  coin('ETH', '0.004', 2500),
  coin('SOL', '0.05', 150),
];
const names = (some: readonly SmallCoin[]) => some.map(({ base }) => base);

test('one press chooses what is worth less than $10; a question names the dearest first', () => {
  expect(names(smallOnes([...coins, coin('NEW', '1', 0)]))).toEqual(['DOGE', 'SOL']);
  expect(names(sumOf(coins).coins)).toEqual(['BTC', 'ETH', 'SOL', 'DOGE']);
});
