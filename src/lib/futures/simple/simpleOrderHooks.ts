import { useCallback, useEffect, useEffectEvent, useMemo } from 'react';
import { asyncScheduler, delay, filter, map, merge, type Observable, takeUntil, throttleTime, timer } from 'rxjs';
import { follow, followByReading, type Live } from '@/lib/common/follow';
import type { ListSource } from '@/lib/common/listSource';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { withChange } from '@/lib/common/merge';
import { useSubject } from '@/lib/common/streamHooks';
import type { WireTransferRecord } from '@/lib/trade/wireBotAnswers';
import type { WireFuturesPositionLimit, WireFuturesStat } from '@/lib/trade/wireFuturesTrade';
import { getAccountOpens } from '../api/changes';
import { type FuturesUser, futuresUsers, sharedOf } from '../FuturesUser';
import { useOfFuturesUser } from '../useOfFuturesUser';
import { recordId, useOwnPages } from '../useOwnPages';
import type { WireFundingPayment } from '../wireFuturesRecords';
import { openSimpleFuturesOf, reloadSimpleFutures } from './openSimpleFutures';
import {
  type PositionLimitQuery,
  SimpleFuturesAPI,
  SimpleFuturesStatus,
  type WireSimpleFuture,
} from './SimpleFuturesAPI';
import { isOpen, type SimpleFuture, toSimpleFuture } from './simpleOrder';

interface Pair {
  base?: string;
  quote?: string;
}

const NOTHING_YET = { isReloading: false };
const isOf =
  ({ base, quote }: Pair) =>
  (order: Pair): boolean =>
    (!base || order.base === base) && (!quote || order.quote === quote);

/** Open simple futures, newest first, for `Loaded`: of one pair, or of all. */
export function useActiveSimpleFutures({ base, quote, enabled }: Pair & { enabled?: boolean } = {}) {
  const live = useOfFuturesUser('simple futures', (user) => user.part(openSimpleFuturesOf).live, enabled);
  const orders = useMemo(() => live?.data?.map(toSimpleFuture), [live]);
  return useMemo(
    () => ({ ...NOTHING_YET, ...live, data: orders?.filter(isOf({ base, quote })), reload: reloadSimpleFutures }),
    [live, orders, base, quote],
  );
}

const idOf = ({ qv_order_id: id }: SimpleFuture): string => id;
const readFinished = (page_token?: string) =>
  SimpleFuturesAPI.getOrderList({ status: SimpleFuturesStatus.finished, page_token }).pipe(
    map(({ items, nextPageToken }) => ({ items: items.map(toSimpleFuture), nextPageToken })),
  );

const endsOf = (user: FuturesUser) => user.part(openSimpleFuturesOf).news.pipe(filter((order) => !isOpen(order)));

/** Ended simple futures, for `CommonRefreshList`. One that is closed meanwhile joins the list. */
export const usePastSimpleFutures = (): ListSource<SimpleFuture> => useOwnPages(readFinished, idOf, endsOf);

/** A single simple future as it stands now, also after its end. */
export function useSimpleFuture(id: string, enabled = true): Live<SimpleFuture> {
  const live = useOfFuturesUser<Live<WireSimpleFuture>>(
    `simple future ${id}`,
    (user) =>
      follow({
        name: 'simple future',
        read: () => SimpleFuturesAPI.getOrder(id),
        changes: user.part(openSimpleFuturesOf).news.pipe(filter(({ qv_order_id }) => qv_order_id === id)),
        apply: (order, change) => [withChange(order, change), true],
        gaps: merge(getAccountOpens(), outcomeLost),
      }).pipe(takeUntil(user.ended)),
    enabled,
  );
  return useMemo(() => ({ ...NOTHING_YET, ...live, data: live?.data && toSimpleFuture(live.data) }), [live]);
}

const idOfTransfer = ({ transfer_id: id }: WireTransferRecord): string => id;

/** Funding fees that the user has paid or received for holding the position. */
export function useSimpleFundingFees(id: string): ListSource<WireFundingPayment> {
  const read = useCallback((token?: string) => SimpleFuturesAPI.getFundingFee(id, token), [id]);
  return useOwnPages(read, recordId);
}

/** Margin that the user has added and taken out. */
export function useSimpleMarginRecords(id: string): ListSource<WireTransferRecord> {
  const read = useCallback((token?: string) => SimpleFuturesAPI.getMarginRecords(id, token), [id]);
  return useOwnPages(read, idOfTransfer);
}

const STATS_EVERY = 60_000;

const statsOf = (user: FuturesUser): Observable<Live<readonly WireFuturesStat[]>> =>
  followByReading({
    name: 'statistics of simple futures',
    read: SimpleFuturesAPI.getStats,
    news: merge(timer(STATS_EVERY, STATS_EVERY), user.part(openSimpleFuturesOf).news),
    gaps: outcomeLost,
  }).pipe(sharedOf(user));

/** Figures of the open positions, added up for each pair. They are read each minute and at every change. */
export const useSimpleFuturesStats = (enabled = true): Live<readonly WireFuturesStat[]> => ({
  ...NOTHING_YET,
  ...useOfFuturesUser('statistics of simple futures', (user) => user.part(statsOf), enabled),
});

/**
 * Milliseconds after which the exchange counts a new position toward the limit: it announces the position a little
 * earlier.
 */
const LIMIT_DELAY = 2000;

/** Largest value of all positions of a contract together, and how much of it is left. */
export const usePositionLimit = (query: PositionLimitQuery, enabled = true): Live<WireFuturesPositionLimit> => ({
  ...NOTHING_YET,
  ...useOfFuturesUser(
    `position limit ${JSON.stringify(query)}`,
    (user) =>
      followByReading({
        name: 'position limit',
        read: () => SimpleFuturesAPI.getPositionLimit(query),
        news: user.part(openSimpleFuturesOf).news.pipe(map(toSimpleFuture), filter(isOf(query)), delay(LIMIT_DELAY)),
        gaps: outcomeLost,
      }),
    enabled,
  ),
});

interface Listener extends Pair {
  /** Statuses to report; all of them where none is named. */
  status?: readonly string[];
  onChange: (order: SimpleFuture) => void;
}

const AT_MOST_EVERY = 500;

/**
 * Calls back once for each order and status, at the first change that the exchange reports. When several orders change
 * at the same time, only the last one is reported.
 */
export function useSimpleFuturesChanges({ status, base, quote, onChange }: Listener): void {
  const tell = useEffectEvent(onChange);
  const user = useSubject(futuresUsers());
  const wanted = status?.join();
  useEffect(() => {
    const told = new Set<string>();
    const isNew = (order: SimpleFuture) => {
      const key = `${order.qv_order_id}|${order.status}`;
      const isFirst = !told.has(key);
      told.add(key);
      return isFirst;
    };
    const listening = user
      ?.part(openSimpleFuturesOf)
      .news.pipe(
        map(toSimpleFuture),
        filter((order) => (!wanted || wanted.split(',').includes(order.status ?? '')) && isOf({ base, quote })(order)),
        filter(isNew),
        throttleTime(AT_MOST_EVERY, asyncScheduler, { leading: false, trailing: true }),
      )
      .subscribe(tell);
    return () => listening?.unsubscribe();
  }, [user, wanted, base, quote]);
}
