import { useMemo } from 'react';
import type { Observable } from 'rxjs';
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
import { type LiveData, useOwnLive } from '../useLive';

/*
 * The hooks of this file follow the user's orders and bots while the screen is in front, also after a lost answer. Code
 * that places or cancels an order needn't read the lists again.
 */

/** The signed-in user's trading services, and the id of the key that they use. */
function useOwnAPI(): [api: TradeAPI | undefined, key: string | undefined] {
  const apiKey = useApiKey();
  return [useExchangeDataProvider(apiKey)?.api, apiKey?.key_id];
}

interface OpenOrdersOptions extends Partial<PairName> {
  /** Whether the orders that bots have placed are listed too. */
  includeStrategy?: boolean;
  isActive?: boolean;
}

/** The user's open limit and market orders, of one pair or of all. */
export function useOpenOrders(options: OpenOrdersOptions = {}): LiveData<readonly SpotOrder[]> {
  const { base, quote, includeStrategy = false, isActive = true } = options;
  const query = { base, quote, includeStrategy };
  const start = (reloads: Observable<void>) => liveOpenOrders(ExchangeDataProvider.accountWebSocket, query, reloads);
  return useOwnLive(query, isActive ? start : undefined);
}

/** The user's running bots: of some types, of one pair, or all. */
export function useRunningBots(
  query: Pick<BotListQuery, 'orderTypes' | 'pair'> = {},
): LiveData<readonly ExchangeOrder[]> {
  const [api, key] = useOwnAPI();
  return useOwnLive(
    { ...query, key },
    api && ((reloads) => liveBots(ExchangeDataProvider.accountWebSocket, api, query, reloads)),
  );
}

/** One of the user's bots, running or stopped. */
export function useBot({ orderType, orderId }: BotName): LiveData<BotDetail> {
  const [api, key] = useOwnAPI();
  const bot = { orderType, orderId };
  return useOwnLive(
    { ...bot, key },
    api && ((reloads) => liveBot(ExchangeDataProvider.accountWebSocket, api, bot, reloads)),
  );
}

/**
 * Details of one of the user's bots that only a request tells. They are read again whenever the bot changes:
 * `useOfBot(id, 'open orders', (api) => api.getQueryGridOpenOrdersObservable(id, type))`.
 */
export function useOfBot<T>(orderId: string, what: string, read: (api: TradeAPI) => Observable<T>): LiveData<T> {
  const [api, key] = useOwnAPI();
  const start = (reloads: Observable<void>) =>
    liveOfBot(ExchangeDataProvider.accountWebSocket, orderId, () => read(api as TradeAPI), reloads);
  return useOwnLive({ orderId, what, key }, api && start);
}

/**
 * Details of all the user's bots of one type that only a request tells. They are read again whenever one of these bots
 * changes.
 */
export function useOfBots<T>(
  orderType: ExchangeOrderType,
  what: string,
  read: (api: TradeAPI) => Observable<T>,
): LiveData<T> {
  const [api, key] = useOwnAPI();
  const start = (reloads: Observable<void>) =>
    liveOfBots(ExchangeDataProvider.accountWebSocket, orderType, () => read(api as TradeAPI), reloads);
  return useOwnLive({ orderType, what, key }, api && start);
}

/** Signals that a bot may have new records, for lists that read them in pages. */
export const useNewsOfBot = (orderId: string): Observable<unknown> =>
  useMemo(() => newsOfBot(ExchangeDataProvider.accountWebSocket, orderId), [orderId]);
