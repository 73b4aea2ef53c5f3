import { forkJoin, interval } from 'rxjs';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { type LiveData, useOwnLive } from '@/core/useLive';
import { useEverySecond } from '@/core/useSecondsLeft';
import { followByReading } from '@/lib/common/follow';
import { now } from '@/lib/common/serverTime';
import { type FundCoin, type FundRecords, queryFundCoins } from '@/lib/earn/fundFigures';
import { closedHours, isFundClosed, midnightAfter } from '@/lib/earn/fundHours';
import { coinDeposits } from '@/lib/trade/api/coinDeposits';

/** Interest comes at night, and people have other phones. */
const READ_EVERY = 60_000;

/** The coins of the fund, with what the user has in it. */
export const useFMArbitrageListInfo = (): LiveData<FundCoin[]> =>
  useOwnLive('fund', (reloads) =>
    followByReading({ name: 'fund coins', read: queryFundCoins, gaps: interval(READ_EVERY), reloads }),
  );

/** What happened with a coin in the fund. */
export const useFundRecords = (coin: string): LiveData<FundRecords> =>
  useOwnLive(['fund records', coin], (reloads) =>
    followByReading({
      name: 'fund records',
      read: () =>
        forkJoin({
          interests: coinDeposits.queryFMInterestRecord({ coin }),
          transactions: coinDeposits.queryFMTransactions({ coin }),
        }),
      gaps: interval(READ_EVERY),
      reloads,
    }),
  );

/** Whether the fund settles, and takes no orders. */
export const useFMForbidOperation = (): boolean => useEverySecond(() => Number(isFundClosed(now()))) === 1;

/** The next time at which coins begin to earn. It follows the clock: forms stay open overnight. */
export function useNextMidnight(): string {
  const dates = useDateFormatter();
  return dates.year_minute(useEverySecond(() => midnightAfter(now())));
}

/** When it does so, today, by the phone's clock. */
export function useClosedTimes(): { time1: string; time2: string } {
  const dates = useDateFormatter();
  const from = useEverySecond(() => closedHours(now()).from);
  const { until } = closedHours(from);
  return { time1: dates.hour_minute(from), time2: dates.hour_minute(until) };
}
