import type { BotOrder, ExchangeOrder } from '../orderModel/ExchangeOrder';
import { innerFieldOf } from '../orderModel/innerOrder';
import { NOT_KNOWN } from '../orderModel/noProfitYet';
import { worthOf } from './botWorth';
import type { Ticker } from './ticker';

/**
 * Fills in an order's profit figures at current prices: the last price of the pair, that of the perpetual contract for
 * arbitrage bots, and those of all coins for portfolio bots. A price that is missing or 0 is unknown, and so is every
 * figure that needs it. The order is changed in place; use the returned one.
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
 * A copy of the order with its own profit figures, for a card that computes them at each price. The server's record, by
 * far the largest part, is shared: the profit rules only read it.
 */
export function copyForProfit<O extends ExchangeOrder>(order: O): O {
  const field = innerFieldOf(order.orderType);
  if (!field) return order;
  // `Object.assign` in place of a spread, which is compiled to a loop that takes ten times as long.
  const inner = Object.assign({}, (order as Record<string, unknown>)[field] as object);
  if ('long' in inner && inner.long) inner.long = { ...inner.long };
  if ('short' in inner && inner.short) inner.short = { ...inner.short };
  return Object.assign({}, order, { [field]: inner });
}
