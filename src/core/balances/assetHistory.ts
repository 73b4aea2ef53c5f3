import { useMemo } from 'react';
import { map, type Observable, switchMap, tap, timer } from 'rxjs';
import { AssetAPILib, type AssetBalancePeriod } from '@/lib/balances/AssetAPILib';
import type { BalanceTotals } from '@/lib/balances/balanceRecords';
import { expecting, listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { useLatest } from '@/lib/common/streamHooks';
import { parseErrorTips } from '../account/accountErrors';
import { useApiKey } from '../account/useAccount';
import { $st } from '../i18n/translate';
import { showToast } from '../notices';
import { useBalanceTotalInfo } from './balanceHooks';

const readHistory = recordOf(
  { items: listOf(recordOf({ timestamp: number, total_in_usd: text }, 'timestamp', 'total_in_usd')) },
  'items',
);
type HistoryItem = ReadBy<typeof readHistory>['items'][number];

/** What the user had at one time. */
export interface AssetPoint {
  /** The time, in milliseconds. */
  x: number;
  /** US dollars, to draw by. */
  y: number;
  /** US dollars, as a decimal text. */
  usd: string;
  /** What the user has now. */
  isLast: boolean;
}

/** A day's chart has a point for each hour. */
const ASK_EVERY = 600_000;

const A_DAY = 24 * 3600;

/** A user without a history began with nothing. */
const fromNothing = (days: number): HistoryItem[] => [
  { timestamp: Math.ceil(now() / 1000 - days * A_DAY), total_in_usd: '0' },
];

const inTimeOrder = (items: HistoryItem[]) => [...items].sort((one, other) => one.timestamp - other.timestamp);

/** The service's points in the order of time, and the present total as the last one. */
export function assetPoints(items: readonly HistoryItem[], total: string, time: number): AssetPoint[] {
  const pointOf = (x: number, usd: string, isLast = false) => ({ x, y: new SafeDecimal(usd).toNumber(), usd, isLast });
  return [...items.map((item) => pointOf(item.timestamp * 1000, item.total_in_usd)), pointOf(time, total, true)];
}

/** How far the total has moved over a chart: US dollars, and percent of what it began with. */
export function assetChange(points: readonly AssetPoint[]): { usd: SafeDecimal; percent: SafeDecimal } {
  const first = new SafeDecimal(points[0]?.usd);
  const usd = new SafeDecimal(points.at(-1)?.usd).sub(first);
  return { usd, percent: first.isZero() ? first : usd.mul(100).div(first) };
}

/** Asks until it is told, and says once that it couldn't be. */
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
    map(expecting(readHistory)),
    map(({ items }) => (items.length > 0 ? inTimeOrder(items) : fromNothing(days))),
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

/** The user's total over some days; nothing until both its past and its present are known. */
export function useAssetHistory(days: AssetBalancePeriod | undefined, isActive: boolean): AssetPoint[] | undefined {
  const items = useHistoryItems(days, isActive);
  const { totalInUSD }: BalanceTotals = useBalanceTotalInfo(useApiKey(), isActive) ?? {};
  return useMemo(
    () => (items && totalInUSD !== undefined ? assetPoints(items, totalInUSD, now()) : undefined),
    [items, totalInUSD],
  );
}
