import { useCallback } from 'react';
import { useAppSelector } from '@/core/store/AppState';
import { useTokenPages } from '@/lib/common/useTokenPages';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { homeCopyTradeListGet } from '@/lib/trade/api/homeCopyTrades';
import { type ShownPages, useShownPages } from './useShownPages';

const idOf = ({ qv_order_id }: CopyBot): string => qv_order_id;

/** Bots that the exchange has chosen for HOME. They load once `isEnabled` is true, and again for another user. */
export function useHomeCopyTradeListData(isEnabled: boolean): ShownPages<CopyBot> {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const read = useCallback((token?: string) => homeCopyTradeListGet(token, userId !== undefined), [userId]);
  return useShownPages(useTokenPages<CopyBot>({ read, idOf }), isEnabled);
}
