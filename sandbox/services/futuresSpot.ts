/*
 * Turns a spot order into the shape of a futures order: the spot record is the base, and fields in
 * the words of the futures service are laid over it.
 */
import { OrderSourceType, OrderState, OrderStatus } from '@/lib/futures/wireFutures';
import type { Order } from '../trading/orders';
import { spotOrderRecord } from '../trading/records';

/** An order for coins, in the form that the service of contracts has. */
export function spotRecord(order: Order) {
  const record = spotOrderRecord(order);
  // Fields after the spread replace those of the spot record. An order without a price gets "0".
  return {
    ...record,
    status: { open: OrderStatus.OPEN, closed: OrderStatus.CLOSE, canceled: OrderStatus.CANCELED }[order.status],
    source: OrderSourceType.MANUAL,
    qty: record.amount,
    price: record.price ?? '0',
    timestamp: order.createdAt,
    info: { data: { state: stateOf(order) } },
  };
}

/**
 * The fill refines the status: canceled with 0.3 filled is `PARTIAL_CANCELED`, canceled with 0 is
 * `CANCELED`.
 */
function stateOf({ status, filled }: Order): OrderState {
  if (status === 'closed') return OrderState.FILLED;
  if (status === 'canceled') return filled > 0 ? OrderState.PARTIAL_CANCELED : OrderState.CANCELED;
  return filled > 0 ? OrderState.PARTIAL_FILLED : OrderState.SUBMITTED;
}
