import { useMemo } from 'react';
import { useOpenOrders } from '@/core/orders/liveOrderHooks';
import { useAppSelector } from '@/core/store/AppState';
import type { PairName } from '@/lib/quotation/symbolRecord';

/** An open order of the user, for a line in a chart. */
export interface PlacedOrderLine {
  id: string;
  side?: string;
  price: number;
}

const NONE: readonly PlacedOrderLine[] = [];

/**
 * The user's open orders on a market, including those of bots, for lines in a chart. Nothing while they aren't known.
 */
export function usePlacedOrders({ base, quote }: PairName, enabled = true): readonly PlacedOrderLine[] | undefined {
  const isNobody = useAppSelector(({ accountInfo }) => accountInfo.isInitialized && !accountInfo.userId);
  const { data } = useOpenOrders({ base, quote, includeStrategy: true, isActive: enabled });
  return useMemo(() => {
    if (isNobody || !enabled) return NONE;
    return data?.flatMap(({ id, exchangeCustomOrder: { side, price } }) => (price > 0 ? { id, side, price } : []));
  }, [isNobody, enabled, data]);
}
