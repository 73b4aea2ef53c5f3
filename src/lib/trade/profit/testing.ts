/*
 * Helpers for profit tests: a bot's record becomes an order model, the calculation runs on it at
 * the given prices, and the inner order with the figures is returned.
 */
import { convertToExchangeOrder } from '../orderModel/convertToExchangeOrder';
import type { ExchangeOrder } from '../orderModel/ExchangeOrder';
import { getInnerOrder } from '../orderModel/innerOrder';
import { calcGridOrderProfit } from './calcGridOrderProfit';
import type { Ticker } from './ticker';

export interface Prices {
  spot?: number;
  swap?: number;
  tickers?: Ticker[];
}

export const ticker = (base: string, latest: number, exchange = 'zorvik.v2'): Ticker => ({
  exchange,
  base,
  quote: 'USDT',
  latest,
});

export const BTC_AND_ETH = { tickers: [ticker('BTC', 62000), ticker('ETH', 2600)] };

export function orderOf(record: object): ExchangeOrder {
  const order = convertToExchangeOrder(record);
  // A record of an unknown kind fails here, with a clear message, instead of somewhere inside the
  // calculation.
  if (!order) throw new Error('The record has no order model');
  return order;
}

/** For tests: the profit figures in a bot's record at these prices. */
export const figuresAt = (record: object, { spot, swap, tickers }: Prices) =>
  getInnerOrder(calcGridOrderProfit(orderOf(record), spot, swap, tickers));
