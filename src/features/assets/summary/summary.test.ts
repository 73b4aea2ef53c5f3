/*
 * Checks how the total is split into two shares, and which coins the list of free coins keeps and
 * in what order.
 */
import type { BalanceRow } from '@/lib/balances/balanceRecords';
import { balanceShares } from './balanceShares';
import { freeCoins } from './freeCoins';

// In the first row 0.4 rounds to 0 but is raised to 1, and the larger share becomes 100 - 1 = 99.
test.each([
  ['100', '99.6', '0.4', 99, 1],
  ['100', '0.3', '99.7', 1, 99],
  ['100', '50', '50', 50, 50],
  ['100', '100', '0', 100, 0],
  ['0', '0', '0', 0, 0],
])('of %s, %s trades and %s earns: %i%% and %i%%', (totalInUSD, tradeTotalInUSD, financeTotalInUSD, trade, finance) => {
  expect(balanceShares({ totalInUSD, tradeTotalInUSD, financeTotalInUSD })).toEqual({ trade, finance });
});

test('small coins are left out, but none whose price is not known', () => {
  const row = (currency: string, balance: string, usdPrice?: number) => ({ currency, balance, usdPrice }) as BalanceRow;
  // DUST is worth 0.99, just under the limit of 1. NEW has no price and sorts as 0, hence last.
  const rows = [row('DUST', '99', 0.01), row('NEW', '5'), row('ETH', '1', 3000), row('BTC', '1', 60000)];
  expect(freeCoins(rows).map(({ currency }) => currency)).toEqual(['BTC', 'ETH', 'NEW']);
});
