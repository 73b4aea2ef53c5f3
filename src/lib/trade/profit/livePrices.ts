import type { MarketPair } from '@/lib/quotation/SubsPairMgr';
import type { BotOrder, ExchangeOrder } from '../orderModel/ExchangeOrder';
import { ExchangeID } from '../wireExchangeIds';
import { worthOf } from './botWorth';
import type { Ticker } from './ticker';

/** Tickers by "EXCHANGE/BASE/QUOTE": a bot can have prices of several exchanges. */
export type LivePrices = ReadonlyMap<string, Ticker>;

export const priceKey = ({ market, base, quote }: MarketPair): string => `${market}/${base}/${quote}`;

/**
 * Markets whose prices an order's profit needs: its own pair first, then the perpetual contract of an arbitrage bot.
 */
export function pairsOfOrder(order: ExchangeOrder, market: string = ExchangeID.VURUDUZ2): MarketPair[] {
  const { base, quote, exchange = market } = order;
  return worthOf(order.orderType)?.markets(order as BotOrder, exchange) ?? [{ market: exchange, base, quote }];
}
