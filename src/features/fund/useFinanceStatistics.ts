import { useCoinsTickers } from '@/core/market/useCoinsTickers';
import { type LiveData, useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { coinsOf, type FinanceStatistics, financeTotals, queryFinanceStatistics } from '@/lib/earn/financeStatistics';

/** What the user has in everything that earns, and what that has earned. */
export const useFSPropertyData = (): LiveData<FinanceStatistics> =>
  useOwnLive('finance statistics', (reloads) =>
    followByReading({ name: 'finance statistics', read: queryFinanceStatistics, reloads }),
  );

/** The same in dollars, by the prices of now. */
export function useFSTotalInvestProfitAndTickers(statistics: FinanceStatistics | undefined) {
  const priceOf = useCoinsTickers(statistics ? coinsOf(statistics) : []);
  return statistics && { ...financeTotals(statistics, priceOf), priceOf };
}
