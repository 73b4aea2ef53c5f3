import { defer, EMPTY, expand, filter, ignoreElements, map, merge, type Observable, reduce, Subject, tap } from 'rxjs';
import { follow, type Live } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { withChange } from '@/lib/common/merge';
import { DataType } from '@/lib/trade/wireAccountChannels';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { getAccountOpens, getAccountWebSocket } from '../api/changes';
import { type FuturesUser, futuresUsers, sharedOf } from '../FuturesUser';
import { SimpleFuturesAPI, SimpleFuturesStatus, type WireSimpleFuture } from './SimpleFuturesAPI';
import { createdAt, isOpen } from './simpleOrder';

type Change = Partial<WireSimpleFuture>;
type Orders = readonly WireSimpleFuture[];

const { getOrderList } = SimpleFuturesAPI;
const { running: status } = SimpleFuturesStatus;

/** Changes of simple futures. All bots share one channel, and a change may leave out the type of its bot. */
const pushes = (): Observable<Change> =>
  getAccountWebSocket().pipe(
    filter(({ channel }) => channel === DataType.botOrder),
    map(({ data }) => data as Change),
    filter(({ qv_order_type: type }) => !type || type === ExchangeOrderType.futures_lite),
  );

const newestFirst = (one: WireSimpleFuture, other: WireSimpleFuture): number => createdAt(other) - createdAt(one);

const readOpen = (): Observable<Orders> =>
  getOrderList({ status }).pipe(
    expand(({ nextPageToken }) => (nextPageToken ? getOrderList({ status, page_token: nextPageToken }) : EMPTY)),
    reduce<{ items: Orders }, Orders>((all, { items }) => [...all, ...items], []),
    // Pages can shift while they are read, so an order may come twice.
    map((orders) => [...new Map(orders.map((order) => [order.qv_order_id, order])).values()].sort(newestFirst)),
  );

const isWhole = (change: Change): change is WireSimpleFuture =>
  !!change.qv_order_type && !!change.quote && !!change.status && !!change.qv_order_data?.portfolio;

/**
 * Open orders after one of them has changed, and whether the change had all data that is needed. A change without a
 * status only adds to its order.
 */
export function withSimpleFuture(orders: Orders, change: Change): [orders: Orders, isEnough: boolean] {
  const known = orders.find(({ qv_order_id: id }) => id === change.qv_order_id);
  if (!known) {
    if (!change.qv_order_type || (change.status && !isOpen(change))) return [orders, true];
    return isWhole(change) ? [[change, ...orders].sort(newestFirst), true] : [orders, false];
  }
  const order = withChange(known, change);
  return [isOpen(order) ? orders.map((each) => (each === known ? order : each)) : without(orders, known), true];
}

const without = (orders: Orders, gone: WireSimpleFuture): Orders => orders.filter((order) => order !== gone);

class OpenSimpleFutures {
  /** Orders that the app has just created. */
  readonly created = new Subject<WireSimpleFuture>();
  readonly reloads = new Subject<void>();
  readonly live: Observable<Live<Orders>>;

  constructor(user: FuturesUser) {
    this.live = follow({
      name: 'simple futures',
      read: readOpen,
      changes: merge(pushes(), this.created),
      apply: withSimpleFuture,
      gaps: merge(getAccountOpens(), outcomeLost),
      reloads: this.reloads,
    }).pipe(sharedOf(user));
  }

  /** Each changed order, with everything that is known about it by then, also once it has ended. */
  readonly news: Observable<WireSimpleFuture> = defer(() => {
    const known = new Map<string, WireSimpleFuture>();
    const listed = this.live.pipe(
      tap(({ data }) => {
        for (const order of data ?? []) if (!known.has(order.qv_order_id)) known.set(order.qv_order_id, order);
      }),
      ignoreElements(),
    );
    const told = merge(pushes(), this.created).pipe(
      map((change) => {
        const id = change.qv_order_id ?? '';
        const before = known.get(id);
        const order = before ? withChange(before, change) : change;
        if (!isWhole(order)) return undefined;
        known.set(id, order);
        return order;
      }),
      filter((order) => order !== undefined),
    );
    return merge(listed, told);
  });
}

export const openSimpleFuturesOf = (user: FuturesUser): OpenSimpleFutures => new OpenSimpleFutures(user);

const ofNow = () => futuresUsers().value?.part(openSimpleFuturesOf);

export const noteCreated = (order: WireSimpleFuture): void => ofNow()?.created.next(order);
export const reloadSimpleFutures = (): void => ofNow()?.reloads.next();
