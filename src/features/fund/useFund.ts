import { forkJoin, interval } from 'rxjs';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { type LiveData, useOwnLive } from '@/core/useLive';
import { useEverySecond } from '@/core/useSecondsLeft';
import { followByReading } from '@/lib/common/follow';
import { now } from '@/lib/common/serverTime';
import { type FundCoin, type FundRecords, queryFundCoins } from '@/lib/earn/fundFigures';
import { closedHours, isFundClosed, midnightAfter } from '@/lib/earn/fundHours';
import { coinDeposits } from '@/lib/trade/api/coinDeposits';

/** How often the fund is read (ms): interest comes at night, and the user may change something on another phone. */
const READ_EVERY = 60_000;

/** Coins of the fund, with the user's balance of each. */
export const useFMArbitrageListInfo = (): LiveData<FundCoin[]> =>
  useOwnLive('fund', (reloads) =>
    followByReading({ name: 'fund coins', read: queryFundCoins, gaps: interval(READ_EVERY), reloads }),
  );

/** Records of a coin in the fund: its interest, and what the user has put in and taken out. */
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

/** Whether the fund is closed: it then works out the interest and takes no orders. */
export const useFMForbidOperation = (): boolean => useEverySecond(() => Number(isFundClosed(now()))) === 1;

/** Next time at which coins begin to earn. It follows the clock, since forms can stay open overnight. */
export function useNextMidnight(): string {
  const dates = useDateFormatter();
  return dates.year_minute(useEverySecond(() => midnightAfter(now())));
}

/** When the fund closes and opens again today, in the phone's time zone. */
export function useClosedTimes(): { time1: string; time2: string } {
  const dates = useDateFormatter();
  const from = useEverySecond(() => closedHours(now()).from);
  const { until } = closedHours(from);
  return { time1: dates.hour_minute(from), time2: dates.hour_minute(until) };
}
