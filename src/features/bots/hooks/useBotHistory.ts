import { useCallback, useMemo } from 'react';
import { filter, map } from 'rxjs';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { useTradeAPI } from '@/core/market/providerHooks';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { isBotRunning } from '@/lib/trade/orderStates';
import type { ListSource } from '@/ui/lists/useListLoads';
import { useTokenPages } from '@/ui/lists/useTokenPages';
import { isBot } from '../kinds';

const idOf = ({ id }: BotOrder) => id;

/** The user's closed bots, newest first; one that closes meanwhile joins them. */
export function useBotHistory({ base, quote }: Partial<PairName>): ListSource<BotOrder> {
  const api = useTradeAPI();
  const read = useCallback(
    (pageToken?: string) =>
      api
        .queryAllBotOrdersV4({ status: 'finished', pair: base && quote ? { base, quote } : undefined, pageToken })
        .pipe(map(({ orders, nextPageToken }) => ({ items: orders.filter(isBot), nextPageToken }))),
    [api, base, quote],
  );
  const closings = useMemo(
    () =>
      ExchangeDataProvider.accountWebSocket
        .getBotOrderObservable()
        .pipe(filter(({ status }) => status !== undefined && !isBotRunning(status))),
    [],
  );
  return useTokenPages({ read, idOf, news: closings });
}
