import { useEffect, useMemo } from 'react';
import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { getDataWithCache } from '@/lib/common/localStorage';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useLatest } from '@/lib/common/streamHooks';
import { authorized } from '@/lib/trade/api/calls';
import type { AccountInfo } from '../account/accountInfo';
import { useAccountInfo } from '../account/useAccount';
import { useBalanceTotalInfo } from '../balances/balanceHooks';
import { ReportUtils } from '../reports/ReportUtils';
import { LocalStorageKey } from '../storage/LocalStorageKey';

/** Name in `profit_dist` for all coins that aren't listed by name. */
export const COIN_OTHERS = 'others';

export interface StatisticOverview {
  /** Share of each coin in the profit of the user's bots. */
  profit_dist?: { coin: string; profit_ratio: number }[];
  bots?: { created_bots?: number };
}

const RETRIES = 3;

/** Sorts the coins by profit, the largest first. The sum of the unnamed coins comes last, however large it is. */
export const sortedByProfit = ({ profit_dist = [], ...overview }: StatisticOverview): StatisticOverview => ({
  ...overview,
  profit_dist: [...profit_dist].sort(
    (one, other) =>
      Number(one.coin === COIN_OTHERS) - Number(other.coin === COIN_OTHERS) || other.profit_ratio - one.profit_ratio,
  ),
});

const overviewOf = (userId: string): Observable<StatisticOverview> =>
  getDataWithCache({
    keyId: userId,
    dataKey: LocalStorageKey.KEY_STATISTIC_OVERVIEW_CACHE,
    refresh: () =>
      requestWithRetry(
        () => authorized.get<StatisticOverview>(`${hosts().TRADE_HOST}/order/grid_pro/statistic/overview`),
        { name: 'useStatisticOverView', maxRetryCount: RETRIES },
      ).pipe(map(sortedByProfit)),
  });

/**
 * Statistics of all the user's bots: first those of the last run, then the current ones. Another `refreshKey` reads
 * them again.
 */
export function useStatisticOverView(
  { userId }: Pick<AccountInfo, 'userId'>,
  refreshKey?: string | number,
): StatisticOverview | undefined {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key tells when to ask again
  const overview = useMemo(() => (userId === undefined ? undefined : overviewOf(userId)), [userId, refreshKey]);
  return useLatest(overview, `overview of ${userId}`);
}

/** Reports roughly how much a user holds, and whether they have ever had a bot. */
export function useDataReport(): void {
  const account = useAccountInfo();
  const { userId } = account;
  const total = useBalanceTotalInfo(account.apiKey, true, true)?.totalInUSD;
  const bots = useStatisticOverView(account)?.bots?.created_bots ?? 0;
  // The effects leave out `account`: each refresh makes a new record of it, which is nothing to report.
  // biome-ignore lint/correctness/useExhaustiveDependencies: as above
  useEffect(() => {
    const worth = new SafeDecimal(total);
    if (userId !== undefined && worth.gt(0)) void ReportUtils.updateUserBalanceLevel(account, worth.toNumber());
  }, [userId, total]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: as above
  useEffect(() => {
    if (userId !== undefined && bots > 0) ReportUtils.reportUserBotStatus(account);
  }, [userId, bots]);
}
