import { map, type Observable } from 'rxjs';
import { RebateLevel } from '@/core/account/membershipLevels';
import { getHostConfig } from '@/core/host/HostConfig';
import { type LiveData, useOwnLive } from '@/core/useLive';
import { COMMISSION_PATHS, REFERRAL_PATHS } from '@/lib/account/wireRebates';
import { followByReading } from '@/lib/common/follow';
import { expectingList, number, recordOf, text } from '@/lib/common/readers';
import { now } from '@/lib/common/serverTime';
import { type TokenPage, useTokenPages } from '@/lib/common/useTokenPages';
import { authorized, authorizedBare } from '@/lib/trade/api/calls';

/** Data about the signed-in user's invitations, read again whenever the screen comes to the front. */
const useReading = <T>(name: string, read: () => Observable<T>, isActive = true): LiveData<T> =>
  useOwnLive(name, isActive ? (reloads) => followByReading({ name, read, reloads }) : undefined);

const invitations = <T>(path: keyof typeof REFERRAL_PATHS, query?: object): Observable<T> =>
  authorizedBare.get<T>(getHostConfig().tradeServiceHost + REFERRAL_PATHS[path], query);

const commission = (path: keyof typeof COMMISSION_PATHS, query?: object): Observable<unknown> =>
  authorized.get(getHostConfig().brokerApiHost + COMMISSION_PATHS[path], query);

export const useInviteInfo = () => useReading('my referrals', () => invitations<unknown>('mine'));

export const useReferralSummary = () =>
  useReading('referral summary', () => authorized.get<unknown>(`${getHostConfig().rebateHost}/referrals/summary/`));

/** Figures of one month. `date_time` is month and year: "12/2023". */
interface MonthlyStats {
  date_time: string;
  [figure: string]: unknown;
}

/** Number of the month, counted from the year 0. */
function monthOf({ date_time }: MonthlyStats): number {
  const [month = 0, year = 0] = date_time.split('/').map(Number);
  return year * 12 + month;
}

/** Figures of each month, the newest first. */
export const useMonthlyStats = () =>
  useReading('monthly stats', () =>
    invitations<MonthlyStats[] | null>('months').pipe(
      map((months) => [...(months ?? [])].sort((one, other) => monthOf(other) - monthOf(one))),
    ),
  );

interface Invitation {
  id: string | number;
  [fact: string]: unknown;
}

const PAGE_SIZE = 20;
const idOf = ({ id }: Invitation): string => String(id);

const readInvitations = (last_id?: string): Observable<TokenPage<Invitation>> =>
  invitations<{ data?: Invitation[]; has_more?: boolean }>('history', { limit: PAGE_SIZE, last_id }).pipe(
    map(({ data = [], has_more }) => {
      const last = data.at(-1);
      return { items: data, nextPageToken: has_more && last ? idOf(last) : undefined };
    }),
  );

/** Invitations of the user, for `CommonRefreshList`. */
export const useInviteList = () => useTokenPages({ read: readInvitations, idOf });

const readTotal = expectingList(recordOf({ value: text }));

/**
 * Earnings from invitations since a time, with the time of the answer. Not read at the lowest level, where nobody earns
 * anything.
 */
export const useQueryTotalRebate = (from: number | undefined, level: RebateLevel) =>
  useReading(
    `total rebate ${from}`,
    () => commission('total', { from }).pipe(map((sums) => ({ total: readTotal(sums)[0]?.value ?? '0', at: now() }))),
    level !== RebateLevel.rebate0,
  );

const readRebates = expectingList(recordOf({ coin: text, timestamp: number, value: text }, 'coin', 'value'));

const MOST = 500;
export const useQueryMyRebateList = () =>
  useReading('my rebates', () => commission('rebates', { limit: MOST }).pipe(map(readRebates)));

const readCounts = recordOf({ child_node_count: text, total_node_count: text });

/**
 * Number of users whom the user has invited (`childNode`), and the number with those whom these have invited
 * (`totalNode`).
 */
export const useQueryMyInviteCount = () =>
  useReading('my invite count', () =>
    commission('users').pipe(
      map((counts) => {
        const { child_node_count: childNode = '0', total_node_count: totalNode = '0' } = readCounts(counts) ?? {};
        return { childNode, totalNode };
      }),
    ),
  );
