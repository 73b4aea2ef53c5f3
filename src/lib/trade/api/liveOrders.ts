import { EMPTY, expand, merge, Observable, reduce, startWith, switchMap } from 'rxjs';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import type { ExchangeOrder } from '../orderModel/ExchangeOrder';
import type { SpotOrder } from '../orderModel/spotOrders';
import type { AccountWebSocket } from './AccountWebSocket';
import type { BotListQuery } from './botLists';
import { outcomeLost } from './calls';
import { type SpotOrderQuery, spotOrders } from './spotOrders';
import type { TradeAPI } from './TradeAPI';

interface LiveList<T> {
  /** The whole list as it is now. */
  read: () => Observable<T[]>;
  changes: Observable<T>;
  /** Speaks when changes may have gone untold. */
  gaps: Observable<unknown>;
  isListed: (item: T) => boolean;
}

/** A changed item keeps its place, a new one comes first, one that no longer belongs to the list leaves it. */
function applyChange<T extends { id: string }>(list: readonly T[], item: T, isListed: boolean): T[] {
  if (!isListed) return list.filter(({ id }) => id !== item.id);
  const isKnown = list.some(({ id }) => id === item.id);
  return isKnown ? list.map((each) => (each.id === item.id ? item : each)) : [item, ...list];
}

/**
 * A list that follows the exchange: read once, then changed by what the exchange tells, and read again after each gap.
 * The latest change of an item is always told, so whatever comes while a read is under way counts for more than its
 * answer.
 */
function liveList<T extends { id: string }>({ read, changes, gaps, isListed }: LiveList<T>): Observable<readonly T[]> {
  const sinceGap = new Observable<readonly T[]>((subscriber) => {
    let list: readonly T[] | undefined;
    const early: T[] = [];
    const subscription = changes.subscribe((item) => {
      if (!list) {
        early.push(item);
        return;
      }
      list = applyChange(list, item, isListed(item));
      subscriber.next(list);
    });
    subscription.add(
      requestWithRetry(read, { name: 'live orders' }).subscribe((answer) => {
        list = early.reduce<readonly T[]>((all, item) => applyChange(all, item, isListed(item)), answer);
        subscriber.next(list);
      }),
    );
    return subscription;
  });
  return gaps.pipe(
    startWith(undefined),
    switchMap(() => sinceGap),
  );
}

const gapsOf = (socket: AccountWebSocket) => merge(socket.getOpenObservable(), outcomeLost);

const MOST_OPEN_ORDERS = 1000;

/** The user's open limit and market orders as they are at any time: of one pair, or all. */
export function liveOpenOrders(
  socket: AccountWebSocket,
  pair: Pick<SpotOrderQuery, 'base' | 'quote'> = {},
): Observable<readonly SpotOrder[]> {
  const { base, quote } = pair;
  return liveList({
    read: () => spotOrders.queryCustomOrderPage({ ...pair, limit: MOST_OPEN_ORDERS, includeStrategy: false }, true),
    changes: socket.getExchangeOrderObservable(),
    gaps: gapsOf(socket),
    isListed: (order) => order.isRunning && (!base || order.base === base) && (!quote || order.quote === quote),
  });
}

/** The user's running bots as they are at any time. */
export function liveBots(
  socket: AccountWebSocket,
  api: TradeAPI,
  { orderTypes, pair }: Pick<BotListQuery, 'orderTypes' | 'pair'> = {},
): Observable<readonly ExchangeOrder[]> {
  const readPage = (pageToken?: string) => api.queryAllBotOrdersV4({ status: 'running', orderTypes, pair, pageToken });
  return liveList({
    read: () =>
      readPage().pipe(
        expand(({ nextPageToken }) => (nextPageToken ? readPage(nextPageToken) : EMPTY)),
        reduce<{ orders: ExchangeOrder[] }, ExchangeOrder[]>((all, { orders }) => [...all, ...orders], []),
      ),
    changes: socket.getBotOrderObservable(),
    gaps: gapsOf(socket),
    isListed: (bot) =>
      bot.isRunning &&
      (!orderTypes || orderTypes.includes(bot.orderType)) &&
      (!pair || (bot.base === pair.base && bot.quote === pair.quote)),
  });
}
