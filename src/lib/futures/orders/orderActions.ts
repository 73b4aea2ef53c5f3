import { forkJoin, map, type Observable, tap } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { FuturesPosition } from '../account/positions';
import { FuturesApi } from '../api/futuresApi';
import { type BatchOutcome, batch } from '../batch';
import { CustomOrderSide, CustomOrderType, FuturePositionSide } from '../wireFutures';
import type { WireFuturesOrder } from '../wireFuturesRecords';
import type { FuturesOrderName } from '../wireFuturesRequests';
import { noteCancelled } from './openOrders';

/** Cancels an order, which leaves the lists at once. */
export const cancelCustomOrder = (order: FuturesOrderName): Observable<unknown> =>
  FuturesApi.deleteCustomOrder(order).pipe(tap(() => noteCancelled(order)));

/** Cancels orders, ten at most. */
export const cancelCustomOrders = <T extends Pick<WireFuturesOrder, 'id' | 'symbol'>>(
  orders: readonly T[],
): Observable<BatchOutcome<T>> => batch(orders, ({ id, symbol }) => cancelCustomOrder({ order_id: id, symbol }));

type Held = Pick<FuturesPosition, 'symbol' | 'positionQuantity'>;

function closePosition({ symbol, positionQuantity }: Held): Observable<unknown> {
  const quantity = new SafeDecimal(positionQuantity);
  const isLong = quantity.gte(0);
  return FuturesApi.postTwapOrderApi({
    symbol,
    type: CustomOrderType.MARKET_QTY,
    side: isLong ? CustomOrderSide.SELL : CustomOrderSide.BUY,
    position_side: isLong ? FuturePositionSide.LONG : FuturePositionSide.SHORT,
    qty: quantity.abs().toString(),
  });
}

/**
 * Closes positions at the market price, however many and however large. A position without an answer in time counts as
 * failed.
 */
export const FutureOrdersCloseAllPositions = <T extends Held>(
  positions: readonly T[],
  patience?: number,
): Observable<BatchOutcome<T>> => batch(positions, closePosition, { atOnce: positions.length, patience });

/**
 * Whether an order waits, for one contract or for any. Read afresh, before a change that the exchange refuses while
 * orders wait. Stops don't count.
 */
export function checkActiveOrder(symbol?: string): Observable<boolean> {
  const query = { symbol, symbol_type: 'PERP', limit: 1 } as const;
  return forkJoin([
    FuturesApi.queryActiveTriggers({ ...query, trigger_function: 'NORMAL' }),
    FuturesApi.queryActiveOrders(query),
  ]).pipe(map(([{ triggers = [] }, { orders = [] }]) => triggers.length + orders.length > 0));
}
