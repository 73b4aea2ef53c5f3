import { useCallback, useEffect, useMemo, useState } from 'react';
import { type Observable, Subject } from 'rxjs';
import type { Live } from '@/lib/common/follow';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { BotName } from '@/lib/trade/api/botCalls';
import type { BotListQuery } from '@/lib/trade/api/botLists';
import {
  type BotDetail,
  liveBot,
  liveBots,
  liveOfBot,
  liveOfBots,
  liveOpenOrders,
  newsOfBot,
} from '@/lib/trade/api/liveOrders';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { useApiKey } from '../account/useAccount';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';
import { useExchangeDataProvider } from '../market/providerHooks';
import { usePageFocused } from '../PageFocusManager';
import { useAppSelector } from '../store/AppState';

/**
 * Orders and bots as the exchange has them while the screen is in front, also after a lost answer: whoever places or
 * cancels one needn't read them again. Without `data` a screen shows the failure, if there is one, or that it loads.
 * Nobody's orders are never known: screens ask first whether somebody is signed in.
 */
export interface LiveData<T> extends Live<T> {
  /** For a retry, or a list that is pulled down. */
  reload: () => void;
}

const NOTHING_YET: Live<never> = { isReloading: false };

/** `start` is new at each draw: `of` names what it follows. */
function useLive<T>(start: ((reloads: Observable<void>) => Observable<Live<T>>) | undefined, of: object): LiveData<T> {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const isActive = usePageFocused() && userId !== undefined && start !== undefined;
  const subject = JSON.stringify([userId, of]);
  const [reloads] = useState(() => new Subject<void>());
  const [held, hold] = useState<{ subject: string; now: Live<T> }>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the subject tells when something else is wanted
  useEffect(() => {
    if (!isActive) return;
    const following = start(reloads).subscribe((now) =>
      hold((before) => {
        // A screen that comes back to the front shows what it knew until there is news.
        const known = before?.subject === subject ? before.now.data : undefined;
        return { subject, now: { ...now, data: now.data ?? known } };
      }),
    );
    return () => following.unsubscribe();
  }, [isActive, subject]);
  const now = held?.subject === subject ? held.now : NOTHING_YET;
  const reload = useCallback(() => reloads.next(), [reloads]);
  return useMemo(() => ({ ...now, reload }), [now, reload]);
}

/** The services of the signed-in user, and a name for them. */
function useOwnAPI(): [api: TradeAPI | undefined, key: string | undefined] {
  const apiKey = useApiKey();
  return [useExchangeDataProvider(apiKey)?.api, apiKey?.key_id];
}

interface OpenOrdersOptions extends Partial<PairName> {
  /** Also the orders that bots have placed. */
  includeStrategy?: boolean;
  isActive?: boolean;
}

/** The user's open limit and market orders: of one pair, or all. */
export function useOpenOrders(options: OpenOrdersOptions = {}): LiveData<readonly SpotOrder[]> {
  const { base, quote, includeStrategy = false, isActive = true } = options;
  const query = { base, quote, includeStrategy };
  const start = (reloads: Observable<void>) => liveOpenOrders(ExchangeDataProvider.accountWebSocket, query, reloads);
  return useLive(isActive ? start : undefined, query);
}

/** The user's running bots: of some kinds, of one pair, or all. */
export function useRunningBots(
  query: Pick<BotListQuery, 'orderTypes' | 'pair'> = {},
): LiveData<readonly ExchangeOrder[]> {
  const [api, key] = useOwnAPI();
  return useLive(api && ((reloads) => liveBots(ExchangeDataProvider.accountWebSocket, api, query, reloads)), {
    ...query,
    key,
  });
}

/** One of the user's bots, running or closed. */
export function useBot({ orderType, orderId }: BotName): LiveData<BotDetail> {
  const [api, key] = useOwnAPI();
  const bot = { orderType, orderId };
  return useLive(api && ((reloads) => liveBot(ExchangeDataProvider.accountWebSocket, api, bot, reloads)), {
    ...bot,
    key,
  });
}

/**
 * What only a request tells of one of the user's bots, read again whenever the bot changes:
 * `useOfBot(id, 'open orders', (api) => api.getQueryGridOpenOrdersObservable(id, type))`.
 */
export function useOfBot<T>(orderId: string, what: string, read: (api: TradeAPI) => Observable<T>): LiveData<T> {
  const [api, key] = useOwnAPI();
  const start = (reloads: Observable<void>) =>
    liveOfBot(ExchangeDataProvider.accountWebSocket, orderId, () => read(api as TradeAPI), reloads);
  return useLive(api && start, { orderId, what, key });
}

/** The same of all the user's bots of one type together: read again whenever one of them changes. */
export function useOfBots<T>(
  orderType: ExchangeOrderType,
  what: string,
  read: (api: TradeAPI) => Observable<T>,
): LiveData<T> {
  const [api, key] = useOwnAPI();
  const start = (reloads: Observable<void>) =>
    liveOfBots(ExchangeDataProvider.accountWebSocket, orderType, () => read(api as TradeAPI), reloads);
  return useLive(api && start, { orderType, what, key });
}

/** For lists of a bot's records that are read in pages: speaks when there may be newer ones. */
export const useNewsOfBot = (orderId: string): Observable<unknown> =>
  useMemo(() => newsOfBot(ExchangeDataProvider.accountWebSocket, orderId), [orderId]);
