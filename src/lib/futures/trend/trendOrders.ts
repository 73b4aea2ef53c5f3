/*
 * Keeps the signed-in user's running chart-line orders up to date, reads pages of ended ones and
 * cancels orders. `RunningTrends` hands `follow` a read of the list, a stream of changes and the
 * pure `withTrendOrder`, which works one change into the list. A cancel made here enters that same
 * stream through the `cancelled` subject, so changes from the service and from the app take one
 * path. `cancelTrendsOrder` and the hooks must therefore reach the same `RunningTrends` of a user.
 */
import { map, merge, type Observable, Subject, tap } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { follow, type Live } from '@/lib/common/follow';
import { outcomeLost, tellLostOutcome } from '@/lib/common/lostOutcome';
import { withChange } from '@/lib/common/merge';
import { Network } from '@/lib/common/Network';
import type { TokenPage } from '@/lib/common/useTokenPages';
import { tokenPage } from '@/lib/trade/api/tokenPage';
import { getAccountOpens, getTrendOrderChanges } from '../api/changes';
import { type BatchOutcome, batch } from '../batch';
import { type FuturesUser, futuresUsers, sharedOf } from '../FuturesUser';
import { TrendOrderStatus } from '../wireFutures';
import type { WireTrendOrder } from '../wireFuturesRecords';

/**
 * An order that a line on the chart sets off. The app can only list and cancel such orders; the lines are drawn
 * elsewhere.
 */
export interface TrendOrder extends WireTrendOrder {
  symbol: string;
}

export interface TrendOrderChange {
  qv_order_id: string;
  /** Status of the order. Ended orders have words beyond `TrendOrderStatus`. */
  status: string;
  qv_order_data?: Partial<WireTrendOrder>;
}

interface WireTrendPage {
  items?: WireTrendOrder[];
  next_page_token?: string;
}

/**
 * A status outside this list, `triggered` included, counts as ended and takes the order off the
 * running list.
 */
const RUNNING: readonly string[] = [TrendOrderStatus.prepare, TrendOrderStatus.waiting, TrendOrderStatus.running];

export const isTrendOrderRunning = ({ status }: { status: string }): boolean => RUNNING.includes(status);
export const isTrendOrderTriggered = ({ status }: { status: string }): boolean => status === TrendOrderStatus.triggered;

const call = (path: string, data?: object) => ({
  url: `${hosts().futureApiHostV2}/smart_trigger/draw_line_order/${path}`,
  data,
  authType: AuthType.AccessAndTrader,
  signature: true,
});

const toOrder = (order: WireTrendOrder): TrendOrder => ({ ...order, symbol: `${order.base}/${order.quote}` });

/** Largest number of running orders that the service sends. */
const MOST_RUNNING = 100;

const getActiveTrends = (): Observable<readonly TrendOrder[]> =>
  Network.get<WireTrendPage>(call('opening', { page_size: MOST_RUNNING })).pipe(
    map(({ items = [] }: WireTrendPage = {}) => items.map(toOrder)),
  );

export const getHistoryTrends = (query: {
  page_size: number;
  symbol?: string;
  page_token?: string;
}): Observable<TokenPage<TrendOrder>> =>
  Network.get<WireTrendPage | undefined>(call('closed', query)).pipe(
    map((answer) => tokenPage(answer, ({ items }) => items?.map(toOrder))),
  );

/** Running orders after one of them has changed, and whether the change had all data that is needed. */
export function withTrendOrder(
  orders: readonly TrendOrder[],
  { qv_order_id: id, status, qv_order_data }: TrendOrderChange,
): [orders: readonly TrendOrder[], isEnough: boolean] {
  const known = orders.find((order) => order.qv_order_id === id);
  // An unknown order that runs can't be added, since the change may carry only part of its data:
  // with orders 1 and 2 held, 3 as `waiting` answers false. An unknown order that has ended needs
  // no place in the list, so a second notice of the same cancel changes nothing.
  if (!known) return [orders, !isTrendOrderRunning({ status })];
  if (!isTrendOrderRunning({ status })) return [orders.filter((order) => order !== known), true];
  // `status` comes last so that it wins over one inside `qv_order_data`, and `toOrder` builds
  // `symbol` anew in case base or quote changed.
  const changed = toOrder(withChange<WireTrendOrder>(known, { ...qv_order_data, status }));
  return [orders.map((order) => (order === known ? changed : order)), true];
}

class RunningTrends {
  readonly reloads = new Subject<void>();
  readonly cancelled = new Subject<TrendOrderChange>();
  readonly live: Observable<Live<readonly TrendOrder[]>>;

  constructor(user: FuturesUser) {
    this.live = follow({
      name: 'orders drawn on the chart',
      read: getActiveTrends,
      changes: merge(getTrendOrderChanges(), this.cancelled),
      apply: withTrendOrder,
      gaps: merge(getAccountOpens(), outcomeLost),
      reloads: this.reloads,
    }).pipe(sharedOf(user));
  }
}

export const runningTrendsOf = (user: FuturesUser): RunningTrends => new RunningTrends(user);

/**
 * The list hears of the cancel only once the request has answered; a failed one leaves the order
 * in place. `canceled` isn't a running status, so `withTrendOrder` drops the order. Without a
 * signed-in user no list is told.
 */
export const cancelTrendsOrder = (id: string): Observable<unknown> =>
  Network.delete$(call('', { qv_order_id: id, reason_by: '' })).pipe(
    tellLostOutcome(),
    tap(() => futuresUsers().value?.part(runningTrendsOf).cancelled.next({ qv_order_id: id, status: 'canceled' })),
  );

/** Cancels orders, ten at most. */
export const cancelTrendOrders = (orders: readonly TrendOrder[]): Observable<BatchOutcome<TrendOrder>> =>
  batch(orders, (order) => cancelTrendsOrder(order.qv_order_id));
