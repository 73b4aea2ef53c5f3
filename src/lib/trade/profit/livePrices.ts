import type { MarketPair } from '@/lib/quotation/SubsPairMgr';
import type { ExchangeOrder } from '../orderModel/ExchangeOrder';
import { getInnerOrder } from '../orderModel/innerOrder';
import { tradedBase } from '../orderModel/smartCopy';
import { ExchangeID } from '../wireExchangeIds';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { Ticker } from './ticker';

/** Tickers by "EXCHANGE/BASE/QUOTE": a bot can have prices of several exchanges. */
export type LivePrices = ReadonlyMap<string, Ticker>;

export const priceKey = ({ market, base, quote }: MarketPair): string => `${market}/${base}/${quote}`;

/** The markets whose prices make up an order's profit: its own first, then that of its perpetual swap. */
export function pairsOfOrder(order: ExchangeOrder, market: string = ExchangeID.VURUDUZ2): MarketPair[] {
  const { base, quote } = order;
  const exchange = order.exchange ?? market;
  const held = (coins: readonly { base: string }[]) =>
    coins.map((coin) => ({ market: exchange, base: coin.base, quote }));
  switch (order.orderType) {
    case ExchangeOrderType.SR:
      return held(order.exchangeSROrder.coins.filter(({ currentBaseAmount }) => currentBaseAmount !== 0));
    case ExchangeOrderType.martingale:
      return held(order.exchangeMTGOrder.coins);
    case ExchangeOrderType.enhanced_aip:
      return held(order.exchangeEnhancedAipOrder.coins);
    case ExchangeOrderType.SC:
      return held(order.exchangeSCOrder.coins.map((coin) => ({ base: tradedBase(coin) })));
    case ExchangeOrderType.fsa:
    case ExchangeOrderType.cm_fsa:
    case ExchangeOrderType.reverse_fsa: {
      const { swapExchange = '', swapBase = '', swapQuote = '' } = getInnerOrder(order);
      return [
        { market: exchange, base, quote },
        { market: swapExchange, base: swapBase, quote: swapQuote },
      ];
    }
    default:
      return [{ market: exchange, base, quote }];
  }
}
