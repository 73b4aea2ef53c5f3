import { useCoinsTickers } from '@/core/market/useCoinsTickers';
import { type LiveData, useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { coinsOf, type FinanceStatistics, financeTotals, queryFinanceStatistics } from '@/lib/earn/financeStatistics';

/** The user's balances in all products that earn something, and what they have earned. */
export const useFSPropertyData = (): LiveData<FinanceStatistics> =>
  useOwnLive('finance statistics', (reloads) =>
    followByReading({ name: 'finance statistics', read: queryFinanceStatistics, reloads }),
  );

/** The user's balances and earnings in US dollars, by current prices. */
export function useFSTotalInvestProfitAndTickers(statistics: FinanceStatistics | undefined) {
  const priceOf = useCoinsTickers(statistics ? coinsOf(statistics) : []);
  return statistics && { ...financeTotals(statistics, priceOf), priceOf };
}
