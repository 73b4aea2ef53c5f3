/*
 * Sorts one set of balance rows into groups with BalanceHelper and checks which rows each list of
 * accountGroups keeps, and in what order. Several amounts lie at or near the limit of 0.00000001,
 * because arbitrage keeps an amount equal to it while the other lists need more.
 */
import { BalanceHelper } from '@/lib/balances/BalanceHelper';
import { BALANCE_TYPE_V2, type BalanceRow } from '@/lib/balances/balanceRecords';
import { accountGroups } from './accountGroups';

const { ARBITRAGE_STRATEGY, SWAP, CM_SWAP, DEPOSIT, DUAL } = BALANCE_TYPE_V2;

const row = (balanceType: BALANCE_TYPE_V2, currency: string, balance: string, unrealizedProfit?: string) =>
  ({ balanceType, currency, balance, available: balance, frozen: '0', usdPrice: 10, unrealizedProfit }) as BalanceRow;

/**
 * CM_SWAP ETH equals the limit and stays in arbitrage, SWAP SOL is below it and drops out. DEPOSIT
 * BTC equals it too, but drops out of deposit.
 */
const groups = BalanceHelper.getBalanceCurrencyOb([
  row(CM_SWAP, 'ETH', '0.00000001'),
  row(SWAP, 'USDT', '2', '1'),
  row(SWAP, 'SOL', '0.000000009'),
  row(ARBITRAGE_STRATEGY, 'BTC', '0.5'),
  row(DEPOSIT, 'BTC', '0.00000001'),
  row(DEPOSIT, 'ETH', '3'),
  row(DUAL, 'BTC', '0.00000001'),
  row(DUAL, 'SOL', '0.00000002'),
]);

test.each([
  ['arbitrage', 'BTC 0.5, USDT 2, ETH 1e-8'],
  ['deposit', 'ETH 3'],
  ['dual', 'SOL 2e-8'],
  // In each product alone the amount is too small, but both together are enough.
  ['financialOther', 'ETH 3, BTC 2e-8, SOL 2e-8'],
] as const)('of %s: %s', (name, expected) => {
  const list = accountGroups[name](groups).map(({ base, quantity }) => `${base} ${Number(quantity)}`);
  expect(list.join(', ')).toBe(expected);
});

test('what arbitrage is worth counts what open contracts have gained', () => {
  // 10 × (0.5 + (2 + 1)), plus an amount close to nothing.
  expect(Number(accountGroups.arbitrageUSD(groups))).toBeCloseTo(35, 5);
});
