import type { BotOrder, ExchangeOrder } from '../orderModel/ExchangeOrder';
import { innerFieldOf } from '../orderModel/innerOrder';
import { NOT_KNOWN } from '../orderModel/noProfitYet';
import { worthOf } from './botWorth';
import type { Ticker } from './ticker';

/**
 * Fills the profit figures of an order from fresh prices: the pair's last price, that of its perpetual swap for
 * arbitrage bots, and those of all its coins for portfolio bots. A price that is missing or 0 isn't known yet, and no
 * more is any figure that needs it. The order is changed in place; use what is returned.
 */
export function calcGridOrderProfit<O extends ExchangeOrder>(
  order: O,
  latestPrice: number | undefined,
  latestSwapPrice?: number,
  tickers?: readonly Ticker[],
): O {
  const prices = { price: latestPrice || NOT_KNOWN, swapPrice: latestSwapPrice || NOT_KNOWN, tickers };
  worthOf(order.orderType)?.fill(order as BotOrder, prices);
  return order;
}

/**
 * The order with figures of its own, for a card that computes them anew at each price. The server's record, by far its
 * largest part, is shared: the profit rules only read it.
 */
export function copyForProfit<O extends ExchangeOrder>(order: O): O {
  const field = innerFieldOf(order.orderType);
  if (!field) return order;
  // Spreading is compiled to a loop over definitions of properties, which costs ten times as much.
  const inner = Object.assign({}, (order as Record<string, unknown>)[field] as object);
  if ('long' in inner && inner.long) inner.long = { ...inner.long };
  if ('short' in inner && inner.short) inner.short = { ...inner.short };
  return Object.assign({}, order, { [field]: inner });
}
