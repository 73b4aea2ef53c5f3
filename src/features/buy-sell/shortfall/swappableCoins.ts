import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import { getSymbolData } from '@/core/market/symbolHooks';
import type { BalanceCurrencyRow } from '@/lib/balances/BalanceHelper';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** Coins that are worth less than this, in dollars, aren't offered: changing so little doesn't help the user. */
const SMALL = 10;

export interface SwappableCoin {
  market: SymbolRecord;
  fullName: string;
  available: string;
}

type Balance = Pick<BalanceCurrencyRow, 'base' | 'fullName' | 'available' | 'USDPrice'>;

/** Coins that the user can change into the coin of which they have too little, the most valuable first. */
export function swappableCoins(balances: readonly Balance[], quote: string, markets: SymbolData): SwappableCoin[] {
  return balances
    .flatMap(({ base, fullName, available, USDPrice }) => {
      const market = getSymbolData(base, quote, markets);
      const worth = SafeDecimal.mul(available, USDPrice ?? 0);
      return market && !market.isLeverage && worth.gt(SMALL) ? [{ market, fullName, available, worth }] : [];
    })
    .sort((one, other) => other.worth.comparedTo(one.worth))
    .map(({ worth, ...coin }) => coin);
}
