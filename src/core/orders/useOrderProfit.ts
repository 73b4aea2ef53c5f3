import { useMemo } from 'react';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { atPrices, type ProfitFigures, profitOf } from '@/lib/trade/profit/orderProfit';
import { useBotOrdersTickerWebsocket } from '../market/botOrderTickers';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';
import { usePageFocused } from '../PageFocusManager';

/** Profits of several orders, in the same order as `orders`. */
export function useOrderProfits(orders: readonly ExchangeOrder[]): readonly ProfitFigures[] {
  const prices = useBotOrdersTickerWebsocket(ExchangeDataProvider.market, orders, usePageFocused());
  return useMemo(() => orders.map((order) => profitOf(atPrices(order, prices ?? new Map()))), [orders, prices]);
}

/**
 * A bot or order valued at the current prices, and its profit. The component draws again when one of the order's own
 * prices changed, at most once a second. Nothing is followed while the screen is hidden or the row isn't visible.
 */
export function useOrderProfit<O extends ExchangeOrder>(
  order: O,
  isVisible = true,
): { order: O; profit: ProfitFigures } {
  const isActive = usePageFocused() && isVisible;
  const prices = useBotOrdersTickerWebsocket(ExchangeDataProvider.market, [order], isActive);
  return useMemo(() => {
    const valued = atPrices(order, prices ?? new Map());
    return { order: valued, profit: profitOf(valued) };
  }, [order, prices]);
}
