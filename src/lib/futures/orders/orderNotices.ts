import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { isOrderReduceOnly } from '../account/orderRules';
import { CustomOrderType, OrderChangedNotifyType, OrderSourceType, OrderStatus } from '../wireFutures';
import type { WireFuturesOrder } from '../wireFuturesRecords';

export interface OrderNotice {
  type: OrderChangedNotifyType;
  order: WireFuturesOrder;
}

type Known = Partial<WireFuturesOrder>;

const { complete, qtyChangedComplete, qtyChangedNotComplete, marketBeenIOCComplete, marketBeenIOCCancelled } =
  OrderChangedNotifyType;

/** Whether an order was made smaller: it can't close more than is left of the position. */
const wasCut = ({ side, position_side, amount, qty }: Known): boolean =>
  side !== undefined && isOrderReduceOnly(side, position_side) && !new SafeDecimal(amount).eq(qty);

/** Notice for the user about an order that has changed. Orders that triggers placed have notices of their own. */
export function noticeOf(order: WireFuturesOrder, before: Known = {}): OrderChangedNotifyType | undefined {
  const { status, source, type, filled } = order;
  if (source === OrderSourceType.TRIGGER) return undefined;
  const isCut = wasCut(order);
  if (status === OrderStatus.OPEN) return isCut && !wasCut(before) ? qtyChangedNotComplete : undefined;
  if (status === before.status) return undefined;
  if (status === OrderStatus.CLOSE) return isCut ? qtyChangedComplete : complete;
  // A market order fills as far as there are offers, and its rest is cancelled.
  if (type !== CustomOrderType.MARKET_QTY) return undefined;
  return new SafeDecimal(filled).gt(0) ? marketBeenIOCComplete : marketBeenIOCCancelled;
}
