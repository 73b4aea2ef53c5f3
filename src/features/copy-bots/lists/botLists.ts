import { useCallback, useMemo } from 'react';
import { debounceTime, distinct, filter, type Observable } from 'rxjs';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { useAppSelector } from '@/core/store/AppState';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { type CopyBot, copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { isBotRunning } from '@/lib/trade/orderStates';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import type { RobotProfitFilterTimeType, WireRankedBot } from '@/lib/trade/wireCopyTrade';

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

/** Bots that people can copy. Each tells whether the user has. */
export function useCopyBots() {
  const userId = useUserId();
  const read = useCallback(
    (token?: string) => copyTradeReads.queryOrderFeedDiscoverList(token, userId !== undefined),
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
