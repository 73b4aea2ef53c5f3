import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import { getSymbolData } from '@/core/market/symbolHooks';
import type { BalanceCurrencyRow } from '@/lib/balances/BalanceHelper';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** In dollars. Less isn't worth the way. */
const SMALL = 10;

export interface SwappableCoin {
  market: SymbolRecord;
  fullName: string;
  available: string;
}

type Balance = Pick<BalanceCurrencyRow, 'base' | 'fullName' | 'available' | 'USDPrice'>;

/** What the user can change into a coin that they have too little of, the dearest first. */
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
