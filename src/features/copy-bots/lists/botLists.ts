import { useCallback } from 'react';
import { useAppSelector } from '@/core/store/AppState';
import { type CopyBot, copyTradeReads } from '@/lib/trade/api/copyTradeReads';

import type { RobotProfitFilterTimeType, WireRankedBot } from '@/lib/trade/wireCopyTrade';
import { useTokenPages } from '@/ui/lists/useTokenPages';

const idOf = ({ qv_order_id }: { qv_order_id: string }): string => qv_order_id;

/** Another user has other copies: the list begins anew. */
const useUserId = () => useAppSelector(({ accountInfo }) => accountInfo.userId);

/** Bots that people can copy. */
export function useCopyBots() {
  const userId = useUserId();
  const read = useCallback(
    (token?: string) => copyTradeReads.queryOrderFeedDiscoverList(token, userId !== undefined),
    [userId],
  );
  return useTokenPages<CopyBot>({ read, idOf });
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
