import { useCallback, useMemo } from 'react';
import { debounceTime, distinct, filter, map, type Observable } from 'rxjs';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { useAppSelector } from '@/core/store/AppState';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { type CopyBot, copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { isBotRunning } from '@/lib/trade/orderStates';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import type { RobotProfitFilterTimeType, WireRankedBot } from '@/lib/trade/wireCopyTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { checkIsGridV4Eb } from '../openCopyBot';

const idOf = ({ qv_order_id }: { qv_order_id: string }): string => qv_order_id;

/** Id of the signed-in user. Lists depend on it: another user has other copies, so the list is read again. */
const useUserId = () => useAppSelector(({ accountInfo }) => accountInfo.userId);

const MOMENT = 1000;

/**
 * Emits when one of the user's copies has begun or ended. The exchange also sends each trade of a bot, which is left
 * out.
 */
const ownCopies = (): Observable<unknown> =>
  ExchangeDataProvider.accountWebSocket.getBotOrderObservable().pipe(
    filter(({ status, copy_type }) => !!status && copy_type === OrderFollowType.copy_trade),
    distinct(({ qv_order_id, status }) => `${qv_order_id} ${isBotRunning(status)}`),
    debounceTime(MOMENT),
  );

const isGrid = ({ qv_order_type: type, cate_type }: CopyBot): boolean =>
  type === ExchangeOrderType.gridV4 && !checkIsGridV4Eb(type, cate_type);

/**
 * Grids that can be copied, and whether the user has copied each. Recurring buys are left to the ranking: users of this
 * list look for a bot that trades.
 */
export function useCopyBots() {
  const userId = useUserId();
  const read = useCallback(
    (token?: string) =>
      copyTradeReads
        .queryOrderFeedDiscoverList(token, userId !== undefined)
        .pipe(map((page) => ({ ...page, items: page.items.filter(isGrid) }))),
    [userId],
  );
  const news = useMemo(ownCopies, []);
  return useTokenPages<CopyBot>({ read, idOf, news });
}

/** Bots that earned most in a period. */
export function useRankedBots(period: RobotProfitFilterTimeType) {
  const userId = useUserId();
  const read = useCallback(
    (token?: string) => copyTradeReads.homepageRotaListGet(period, token, userId !== undefined),
    [period, userId],
  );
  return useTokenPages<WireRankedBot>({ read, idOf });
}
