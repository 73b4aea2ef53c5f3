import { useCallback, useMemo } from 'react';
import { debounceTime, distinct, filter, map, type Observable } from 'rxjs';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { useAppSelector } from '@/core/store/AppState';
import { passEmptyPages, useTokenPages } from '@/lib/common/useTokenPages';
import { type CopyBot, copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { isBotRunning } from '@/lib/trade/orderStates';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import type { RobotProfitFilterTimeType, WireRankedBot } from '@/lib/trade/wireCopyTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

const idOf = ({ qv_order_id }: { qv_order_id: string }): string => qv_order_id;

/** Another user has other copies: the list begins anew. */
const useUserId = () => useAppSelector(({ accountInfo }) => accountInfo.userId);

const MOMENT = 1000;

/** Speaks when a copy of the user's has begun or ended. Bots tell of each trade too: that is no news here. */
const ownCopies = (): Observable<unknown> =>
  ExchangeDataProvider.accountWebSocket.getBotOrderObservable().pipe(
    filter(({ status, copy_type }) => !!status && copy_type === OrderFollowType.copy_trade),
    distinct(({ qv_order_id, status }) => `${qv_order_id} ${isBotRunning(status)}`),
    debounceTime(MOMENT),
  );

const isGrid = ({ qv_order_type }: CopyBot): boolean => qv_order_type === ExchangeOrderType.gridV4;

/**
 * Grids that people can copy. Each tells whether the user has. Recurring buys stand in the ranking: whoever comes here looks
 * for a bot that trades.
 */
export function useCopyBots() {
  const userId = useUserId();
  const read = useCallback(
    (first?: string) =>
      passEmptyPages(
        (token) =>
          copyTradeReads
            .queryOrderFeedDiscoverList(token, userId !== undefined)
            .pipe(map((page) => ({ ...page, items: page.items.filter(isGrid) }))),
        first,
      ),
    [userId],
  );
  const news = useMemo(ownCopies, []);
  return useTokenPages<CopyBot>({ read, idOf, news });
}

/** Those that earned most in a period. */
export function useRankedBots(period: RobotProfitFilterTimeType) {
  const userId = useUserId();
  const read = useCallback(
    (token?: string) => copyTradeReads.homepageRotaListGet(period, token, userId !== undefined),
    [period, userId],
  );
  return useTokenPages<WireRankedBot>({ read, idOf });
}
