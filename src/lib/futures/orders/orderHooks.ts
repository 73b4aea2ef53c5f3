/*
 * React hooks turn the shared order and trigger streams of the current futures user, and the paged
 * history requests, into what screens render. Open lists are read through `useOfFuturesUser`,
 * narrowed in a memo and handed out with a function that asks for a reload. Past lists build a
 * page reader whose identity changes only with its filters and give it to `useOwnPages`. Order
 * notices take a third path: an effect subscribes to them and passes each one to a callback.
 */
import { useCallback, useEffect, useEffectEvent, useMemo } from 'react';
import { EMPTY, map, switchMap } from 'rxjs';
import type { Live } from '@/lib/common/follow';
import type { ListSource } from '@/lib/common/listSource';
import { FuturesApi } from '../api/futuresApi';
import { nextCursor } from '../api/request';
import { futuresUsers } from '../FuturesUser';
import { openTriggersOf, reloadTriggers } from '../stops/openTriggers';
import { type Loading, type OpenList, useOfFuturesUser } from '../useOfFuturesUser';
import { useOwnPages } from '../useOwnPages';
import { type OrderState, QueryOrderMode, TriggerModeUI } from '../wireFutures';
import type { WireFuturesOrder, WireTrigger } from '../wireFuturesRecords';
import { type FuturesOrders, openOrdersOf } from './openOrders';
import type { OrderNotice } from './orderNotices';
import { PAST_TRIGGERS, type TriggerRow, triggersIn } from './triggerLists';

/*
 * The hooks of this file are for orders and triggers of contracts. Open ones come as whole lists, for `Loaded`, and
 * follow the exchange. Past ones come in pages, for `CommonRefreshList`.
 */

const NOTHING_YET: Live<never> = { isReloading: false };

/**
 * Reaches the same `OpenOrders` part that the hook below reads, so one call refreshes the list for
 * its other readers too. Without a user it does nothing.
 */
const reloadOrders = () => futuresUsers().value?.part(openOrdersOf).reloads.next();

export function useCustomOrders({ symbol, enabled }: OpenList = {}): Loading<FuturesOrders> {
  const live = useOfFuturesUser('orders', (user) => user.part(openOrdersOf).live, enabled) ?? NOTHING_YET;
  return useMemo(() => {
    // Data stays undefined until there is a list, so a screen can tell loading from an empty list.
    const data = symbol ? live.data?.filter((order) => order.symbol === symbol) : live.data;
    return { ...live, data, reload: reloadOrders };
  }, [live, symbol]);
}

/** Calls back with notices about the user's orders while the screen is in front. */
export function useOrderNotices(onOrderStateChanged: (notice: OrderNotice) => void, enabled = true): void {
  // The effect calls the latest callback without depending on it. A new subscription would start
  // with an empty map of known orders, so a changed callback must not cause one.
  const tell = useEffectEvent(onOrderStateChanged);
  useEffect(() => {
    if (!enabled) return;
    // A change of user drops the notices of the former one; with no user the stream stays silent
    // but goes on listening for the next.
    const notices = futuresUsers()
      .pipe(switchMap((user) => user?.part(openOrdersOf).notices ?? EMPTY))
      .subscribe(tell);
    return () => notices.unsubscribe();
  }, [enabled]);
}

/** Open triggers of one kind. */
export function useTriggerOrders({
  triggerMode = TriggerModeUI.NORMAL,
  symbol,
  enabled,
}: OpenList & { triggerMode?: TriggerModeUI } = {}): Loading<readonly TriggerRow[]> {
  const live = useOfFuturesUser('triggers', (user) => user.part(openTriggersOf), enabled) ?? NOTHING_YET;
  // `triggersIn` makes new row objects at each call, so the memo keeps rows the same between
  // renders.
  return useMemo(
    () => ({ ...live, data: live.data && triggersIn(triggerMode, live.data, symbol), reload: reloadTriggers }),
    [live, triggerMode, symbol],
  );
}

const orderId = ({ id }: WireFuturesOrder) => id;
const triggerId = ({ trigger_id: id }: WireTrigger) => id;

/**
 * Modes of orders that a list of past orders shows. Those by which the exchange settled its own affairs are left out.
 */
const PAST_MODES = [QueryOrderMode.NORMAL, QueryOrderMode.ALTERNATIVE, QueryOrderMode.DELISTING].join(',');

interface PastOrders {
  symbol?: string;
  orderStates?: readonly OrderState[];
  limit?: number;
}

export function usePastOrders({ symbol, orderStates = [], limit = 12 }: PastOrders = {}): ListSource<WireFuturesOrder> {
  // The joined text compares by value, whereas the default array is new at each render and would
  // change `read` each time. Two states become 'closed,canceled'; an empty list becomes undefined,
  // so no state is asked for.
  const state = orderStates.join(',') || undefined;
  const read = useCallback(
    (page_cursor?: string) =>
      FuturesApi.queryHistoryOrders({
        symbol,
        state,
        limit,
        page_cursor,
        symbol_type: 'PERP',
        order_mode: PAST_MODES,
      }).pipe(map((page) => ({ items: page.orders ?? [], nextPageToken: nextCursor(page) }))),
    [symbol, state, limit],
  );
  return useOwnPages(read, orderId);
}

interface PastTriggers {
  triggerMode?: TriggerModeUI;
  symbol?: string;
  limit?: number;
}

export function usePastTriggers(options: PastTriggers = {}): ListSource<WireTrigger> {
  const { triggerMode = TriggerModeUI.NORMAL, symbol, limit = 10 } = options;
  // The mode picks the query fields for its list, and the fields after the spread would win over
  // equal names in it.
  const read = useCallback(
    (page_cursor?: string) =>
      FuturesApi.queryHistoryTriggers({
        ...PAST_TRIGGERS[triggerMode],
        symbol,
        limit,
        page_cursor,
        symbol_type: 'PERP',
      }).pipe(map((page) => ({ items: page.triggers ?? [], nextPageToken: nextCursor(page) }))),
    [triggerMode, symbol, limit],
  );
  return useOwnPages(read, triggerId);
}
