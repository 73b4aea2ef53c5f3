/*
 * Checks with one made-up account how `coinHolders` splits an amount of BTC. Beside the entries
 * that count stand some that must not: an empty bot, an empty product, and balances in other
 * coins.
 */
import type { StakedProduct } from '@/core/staking/useStakedCoins';
import { BALANCE_TYPE_V2, type BalanceRow, type FullBalance } from '@/lib/balances/balanceRecords';
import { coinHolders } from './coinHolders';

const row = (balanceType: BALANCE_TYPE_V2, available: string, frozen: string, balance: string) =>
  ({ balanceType, currency: 'BTC', available, frozen, balance }) as BalanceRow;
const bot = (strategyId: string, strategyTag: number, free: string, frozen: string) => ({
  strategyId,
  strategyTag,
  balances: [
    { coin: 'BTC', free, frozen },
    { coin: 'USDT', free: '1', frozen: '0' },
  ],
});

test('bots of every type, orders and products all count, and nothing is lost in the sum', () => {
  const balance = {
    exchangeBalances: [
      row(BALANCE_TYPE_V2.TRADE, '0.5', '0.6', '1.1'),
      row(BALANCE_TYPE_V2.DEPOSIT, '2', '0', '2'),
      { ...row(BALANCE_TYPE_V2.DEPOSIT, '2', '0', '2'), currency: 'ETH' },
    ],
    assetExcludeBot: [row(BALANCE_TYPE_V2.TRADE, '0.5', '0.3', '0.8')],
  } as unknown as FullBalance;
  const strategies = [bot('1', 10, '0.1', '0.1'), bot('2', 999, '0', '0.1'), bot('3', 10, '0', '0')];
  const staked = [{ productId: 7, amount: '1' } as StakedProduct, { productId: 8, amount: '0' } as StakedProduct];
  const { available, total, holders } = coinHolders('BTC', { balance, strategies }, staked);
  // 0.5 free, 0.2 and 0.1 in bots, 0.3 in orders, 2 in the deposit and 1 staked make 4.1. The 0.6
  // frozen in the exchange's own `TRADE` row must not show up, as orders count from
  // `assetExcludeBot`.
  expect([available, total]).toEqual(['0.5', '4.1']);
  expect(holders.map(({ id, amount }) => [id, amount])).toEqual([
    ['1', '0.2'],
    ['2', '0.1'],
    ['in_use', '0.3'],
    ['DEPOSIT', '2'],
    ['staking 7', '1'],
  ]);
});
