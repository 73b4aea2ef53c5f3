/*
 * Supplies the pages of closed bots and keeps them in step with pushed order messages. Pages come
 * from the trade API, and pushes about closed bots go to `useTokenPages` as news. A second set of
 * pushes tracks bots that run again, whose ids are then taken out of the list.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { filter, map, merge } from 'rxjs';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { useTradeAPI } from '@/core/market/providerHooks';
import type { ListSource } from '@/lib/common/listSource';
import { useTokenPages } from '@/lib/common/useTokenPages';
import type { BotListQuery } from '@/lib/trade/api/botLists';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { isBotRunning } from '@/lib/trade/orderStates';
import { isBot } from '../kinds';

const idOf = ({ id }: BotOrder) => id;

/** Selects closed bots: of one pair, of some types, or all. `orderTypes` must be the same array at every draw. */
export type BotHistoryQuery = Pick<BotListQuery, 'pair' | 'orderTypes'>;

/** The user's closed bots, newest first; one that closes meanwhile joins them. */
export function useBotHistory({ pair, orderTypes }: BotHistoryQuery): ListSource<BotOrder> {
  const api = useTradeAPI();
  // Taken apart so that `read` depends on the two names: a new `pair` object with the same coins
  // doesn't change it.
  const { base, quote } = pair ?? {};
  const read = useCallback(
    (pageToken?: string) =>
      api
        .queryAllBotOrdersV4({
          status: 'finished',
          pair: base && quote ? { base, quote } : undefined,
          orderTypes,
          pageToken,
        })
        .pipe(map(({ orders, nextPageToken }) => ({ items: orders.filter(isBot), nextPageToken }))),
    [api, base, quote, orderTypes],
  );
  // Made once, so that `useTokenPages` gets the same stream at every draw.
  const closings = useMemo(() => pushedBots(false), []);
  const pages = useTokenPages({ read, idOf, news: closings });
  const again = useRunningAgain();
  const list = useMemo(() => pages.list.filter(({ id }) => !again.has(id)), [pages.list, again]);
  return { ...pages, list };
}

/**
 * Messages without a status are dropped, as they don't tell whether the bot runs.
 */
const pushedBots = (areRunning: boolean) =>
  ExchangeDataProvider.accountWebSocket
    .getBotOrderObservable()
    .pipe(filter(({ status }) => status !== undefined && isBotRunning(status) === areRunning));

/** Ids of closed bots that run again: they leave the history. */
function useRunningAgain(): ReadonlySet<string> {
  const [ids, setIds] = useState<ReadonlySet<string>>(new Set());
  useEffect(() => {
    const pushes = merge(
      pushedBots(true).pipe(map(({ qv_order_id: id = '' }) => ({ id, runs: true }))),
      pushedBots(false).pipe(map(({ qv_order_id: id = '' }) => ({ id, runs: false }))),
    ).subscribe(({ id, runs }) =>
      setIds((before) => {
        // Returning the same set spares a redraw when a push brings nothing new. If a bot runs
        // again and then closes, its id is removed and the history may show it once more.
        if (before.has(id) === runs) return before;
        return new Set(runs ? [...before, id] : [...before].filter((each) => each !== id));
      }),
    );
    return () => pushes.unsubscribe();
  }, []);
  return ids;
}
