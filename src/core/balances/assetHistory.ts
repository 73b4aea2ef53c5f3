import { useMemo } from 'react';
import { map, type Observable, switchMap, tap, timer } from 'rxjs';
import { AssetAPILib, type AssetBalancePeriod } from '@/lib/balances/AssetAPILib';
import type { BalanceTotals } from '@/lib/balances/balanceRecords';
import { hosts } from '@/lib/common/dependency';
import { followByReading } from '@/lib/common/follow';
import { expectingList, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { useLatest } from '@/lib/common/streamHooks';
import { authorizedBare } from '@/lib/trade/api/calls';
import { parseErrorTips } from '../account/accountErrors';
import { useApiKey } from '../account/useAccount';
import { $st } from '../i18n/translate';
import { showToast } from '../notices';
import { type LiveData, useOwnLive } from '../useLive';
import { useBalanceTotalInfo } from './balanceHooks';

const readItem = recordOf({ timestamp: number, total_in_usd: text, trade_total_in_usd: text }, 'timestamp');
type HistoryItem = ReadBy<typeof readItem>;

/** The two totals, of everything or of what can be traded: [name in the history, name in the current totals]. */
const KINDS = {
  all: ['total_in_usd', 'totalInUSD'],
  trade: ['trade_total_in_usd', 'tradeTotalInUSD'],
} as const;
export type HistoryKind = keyof typeof KINDS;

/** The user's total at one time. */
export interface AssetPoint {
  /** Time of the total, in milliseconds. */
  x: number;
  /** Total in US dollars, as a number for the chart. */
  y: number;
  /** Total in US dollars, as a decimal text. */
  usd: string;
  /** Whether this is the current total. */
  isLast: boolean;
}

/** How often the history is read (ms). The chart of a day has a point for each hour. */
const ASK_EVERY = 600_000;

const A_DAY = 24 * 3600;

/** History for a user who has none yet: it begins with a total of 0. */
const fromNothing = (days: number): HistoryItem[] => [
  { timestamp: Math.ceil(now() / 1000 - days * A_DAY), total_in_usd: '0', trade_total_in_usd: '0' },
];

const inTimeOrder = (items: HistoryItem[]) => [...items].sort((one, other) => one.timestamp - other.timestamp);

/** Points of the chart: those of the history in the order of time, then the current total. */
export function assetPoints(
  items: readonly HistoryItem[],
  total: string,
  time: number,
  kind: HistoryKind = 'all',
): AssetPoint[] {
  const pointOf = (x: number, usd: string, isLast = false) => ({ x, y: new SafeDecimal(usd).toNumber(), usd, isLast });
  const past = items.flatMap(({ timestamp, [KINDS[kind][0]]: usd }) =>
    usd === undefined ? [] : pointOf(timestamp * 1000, usd),
  );
  return [...past, pointOf(time, total, true)];
}

/**
 * How much the total has changed over a chart, including deposits and withdrawals. In US dollars, and in percent of the
 * first total unless that was 0.
 */
export function assetChange(points: readonly AssetPoint[]): { usd: SafeDecimal; percent?: SafeDecimal } {
  const first = new SafeDecimal(points[0]?.usd);
  const usd = new SafeDecimal(points.at(-1)?.usd).sub(first);
  return { usd, percent: first.isZero() ? undefined : usd.mul(100).div(first) };
}

/** Asks for the history until it comes. The first failure is shown to the user, later ones aren't. */
function fetchHistory(days: AssetBalancePeriod): Observable<HistoryItem[]> {
  let isTold = false;
  const request = () =>
    AssetAPILib.getBalancesHistory(days).pipe(
      tap({
        error: (error) => {
          if (!isTold) showToast(parseErrorTips($st, error));
          isTold = true;
        },
      }),
    );
  return requestWithRetry(request, { name: 'balance_history' }).pipe(
    map(expectingList(readItem, 'items')),
    map((items) => (items.length > 0 ? inTimeOrder(items) : fromNothing(days))),
  );
}

function useHistoryItems(days: AssetBalancePeriod | undefined, isActive: boolean): HistoryItem[] | undefined {
  const keyId = useApiKey()?.key_id;
  const stream = useMemo(
    () => (keyId && days && isActive ? timer(0, ASK_EVERY).pipe(switchMap(() => fetchHistory(days))) : undefined),
    [keyId, days, isActive],
  );
  return useLatest(stream, `${keyId}/${days}`);
}

/** The user's total over some days; nothing until both the history and the current total are known. */
export function useAssetHistory(
  days: AssetBalancePeriod | undefined,
  isActive: boolean,
  kind: HistoryKind = 'all',
): AssetPoint[] | undefined {
  const items = useHistoryItems(days, isActive);
  const { [KINDS[kind][1]]: total }: BalanceTotals = useBalanceTotalInfo(useApiKey(), isActive) ?? {};
  return useMemo(
    () => (items && total !== undefined ? assetPoints(items, total, now(), kind) : undefined),
    [items, total, kind],
  );
}

interface AssetRecord {
  datetime: number | string;
  [figure: string]: unknown;
}

/** History of one type of balance from the trade service, the oldest first. Charts use the balance service instead. */
export const useAssetHistoryData = (balanceType: string): LiveData<readonly AssetRecord[]> =>
  useOwnLive(`assets/history ${balanceType}`, (reloads) =>
    followByReading({
      name: 'assets/history',
      reloads,
      read: () =>
        authorizedBare
          .get<{ histories?: AssetRecord[] }>(`${hosts().TRADE_HOST}/assets/history`, {
            type: balanceType.toLowerCase(),
          })
          .pipe(
            map(({ histories = [] }) => [...histories].sort((one, other) => (one.datetime < other.datetime ? -1 : 1))),
          ),
    }),
  );
