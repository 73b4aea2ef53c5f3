import type { BalanceRow } from '@/lib/balances/balanceRecords';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

/** Least worth of the coins in each of the three lists, in US dollars. */
const LEAST = [500, 10, 0] as const;

/** Coins that the US edition doesn't trade, in three lists by their worth: much, some, and next to nothing. */
export function coinsToSell<R extends Pick<BalanceRow, 'currency' | 'available' | 'usdPrice'>>(
  rows: readonly R[],
  usCoins: ReadonlySet<string>,
): [much: R[], some: R[], little: R[]] {
  const lists: [R[], R[], R[]] = [[], [], []];
  for (const row of rows) {
    const worth = SafeDecimal.mul(row.available, row.usdPrice ?? 0);
    const place = worth.gt(0) && !usCoins.has(row.currency) ? LEAST.findIndex((least) => worth.gte(least)) : -1;
    lists[place]?.push(row);
  }
  return lists;
}
