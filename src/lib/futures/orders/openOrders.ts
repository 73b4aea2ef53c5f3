import { defer, EMPTY, ignoreElements, map, merge, mergeMap, type Observable, of, Subject, tap } from 'rxjs';
import { follow, type Live } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { withChange } from '@/lib/common/merge';
import { isFuturesMarket } from '../account/orderRules';
import { getAccountOpens, getFuturesOrderChanges } from '../api/changes';
import { FuturesApi } from '../api/futuresApi';
import { allPages } from '../api/request';
import { type FuturesUser, futuresUsers, sharedOf } from '../FuturesUser';
import { OrderStatus } from '../wireFutures';
import type { WireFuturesOrder } from '../wireFuturesRecords';
import { noticeOf, type OrderNotice } from './orderNotices';

export type FuturesOrders = readonly WireFuturesOrder[];
type Change = Partial<WireFuturesOrder>;

const PAGE = 100;
const { OPEN } = OrderStatus;

const newestFirst = (one: WireFuturesOrder, other: WireFuturesOrder): number =>
  other.timestamp - one.timestamp || Number(other.id) - Number(one.id);

const readOpen = (): Observable<FuturesOrders> =>
  allPages(
    (page_cursor) => FuturesApi.queryActiveOrders({ symbol_type: 'PERP', limit: PAGE, page_cursor }),
    ({ orders }) => orders,
  ).pipe(
    map((orders) => {
      // Pages can shift while they are read, so an order may come twice.
      const byId = new Map(orders.map((order) => [order.id, order]));
      return [...byId.values()].sort(newestFirst);
    }),
  );

/**
 * Whether a change is a new order, which comes with all its data. Other unknown changes belong to orders for coins or
 * at the market price, which never wait.
 */
const isNew = (change: Change): change is WireFuturesOrder =>
  change.symbol !== undefined &&
  change.timestamp !== undefined &&
  change.status === OPEN &&
  !isFuturesMarket(change.type);

/** Open orders after one of them has changed, and whether the change had all data that is needed. */
export function withOrder(orders: FuturesOrders, change: Change): [orders: FuturesOrders, isEnough: boolean] {
  const known = orders.find(({ id }) => id === change.id);
  if (!known) return isNew(change) ? [[change, ...orders].sort(newestFirst), true] : [orders, true];
  const order = withChange(known, change);
  return order.status === OPEN
    ? [orders.map((each) => (each === known ? order : each)), true]
    : [orders.filter((each) => each !== known), true];
}

/** All open orders of a user for contracts, newest first, without triggers. */
class OpenOrders {
  /** Orders that the app itself has just cancelled: the exchange may report them later. */
  readonly cancelled = new Subject<Change>();
  readonly reloads = new Subject<void>();
  readonly live: Observable<Live<FuturesOrders>>;

  constructor(user: FuturesUser) {
    this.live = follow({
      name: 'open orders for contracts',
      read: readOpen,
      changes: merge(getFuturesOrderChanges(), this.cancelled),
      apply: withOrder,
      gaps: merge(getAccountOpens(), outcomeLost),
      reloads: this.reloads,
    }).pipe(sharedOf(user));
  }

  /** Notices for the user about changed orders, from now on. */
  readonly notices: Observable<OrderNotice> = defer(() => {
    const known = new Map<string, Change>();
    const remember = (order: WireFuturesOrder) => known.has(order.id) || known.set(order.id, order);
    const listed = this.live.pipe(
      tap(({ data }) => data?.forEach(remember)),
      ignoreElements(),
    );
    const told = getFuturesOrderChanges().pipe(
      mergeMap((change) => {
        const { id } = change;
        const before = id && known.get(id);
        if (!id || !(before || change.symbol)) return EMPTY;
        const order = withChange(before || {}, change) as WireFuturesOrder;
        known.set(id, order);
        const type = noticeOf(order, before || undefined);
        return type ? of({ type, order }) : EMPTY;
      }),
    );
    return merge(listed, told);
  });
}

export const openOrdersOf = (user: FuturesUser): OpenOrders => new OpenOrders(user);

export const noteCancelled = ({ order_id: id }: { order_id: string }): void =>
  futuresUsers().value?.part(openOrdersOf).cancelled.next({ id, status: OrderStatus.CANCELED });
