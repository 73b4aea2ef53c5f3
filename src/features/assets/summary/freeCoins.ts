import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import type { BalanceRow } from '@/lib/balances/balanceRecords';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** Coins that are worth less than this, in US dollars, are left out. */
const LEAST = 1;

/** Worth of a balance in US dollars; undefined if the coin's price isn't known. */
export const worthOf = ({ balance, usdPrice }: BalanceRow): string | undefined =>
  usdPrice === undefined ? undefined : SafeDecimal.mul(balance, usdPrice).toString();

/**
 * Coins outside bots, the most valuable first and without the smallest. A coin without a price stays, since it may be
 * worth much.
 */
export const freeCoins = (rows: readonly BalanceRow[]): BalanceRow[] =>
  rows
    .filter((row) => {
      const worth = worthOf(row);
      return worth === undefined ? !new SafeDecimal(row.balance).isZero() : new SafeDecimal(worth).abs().gte(LEAST);
    })
    .sort((one, other) => new SafeDecimal(worthOf(other)).comparedTo(worthOf(one) ?? 0));

const QUOTES = ['USDT', 'USD', 'BTC', 'ETH'];

/** Market on which the user sees what a coin costs. */
export function marketOf(coin: string, { symbolMap }: SymbolData): SymbolRecord | undefined {
  const pairs = [...QUOTES.map((quote) => `${coin}_${quote}`), ...QUOTES.map((base) => `${base}_${coin}`)];
  return pairs.map((pair) => symbolMap.get(pair)).find((market) => market !== undefined);
}
