import { useMemo } from 'react';
import { filter, map } from 'rxjs';
import { useLatest } from '@/lib/common/streamHooks';
import { atMostEvery } from '@/lib/quotation/atMostEvery';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import type { MarketPair } from '@/lib/quotation/SubsPairMgr';
import type { TickerMap, TickerRecord } from '@/lib/quotation/ticker';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { tradedBase } from '@/lib/trade/orderModel/smartCopy';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

/** The markets whose prices make up an order's profit. */
function pairsOfOrder(order: ExchangeOrder, market: string): MarketPair[] {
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

const keyOf = ({ market, base, quote }: MarketPair): string => `${market}/${base}/${quote}`;

export function pairsOfOrders(orders: readonly ExchangeOrder[], market: string): MarketPair[] {
  const pairs = new Map<string, MarketPair>();
  for (const pair of orders.flatMap((order) => pairsOfOrder(order, market))) {
    if (pair.base !== pair.quote) pairs.set(keyOf(pair), pair);
  }
  return [...pairs.values()];
}

const byMarket = (tickers: readonly TickerRecord[]): TickerMap =>
  new Map(tickers.map((ticker) => [keyOf({ ...ticker, market: ticker.exchange }), ticker]));

/** The tickers that the orders' profits need, by "EXCHANGE/BASE/QUOTE", anew at most once a second. */
export function useBotOrdersTickerWebsocket(
  market: string,
  orders: readonly ExchangeOrder[],
  active: boolean,
): TickerMap | undefined {
  const names = JSON.stringify(pairsOfOrders(orders, market));
  const stream = useMemo(() => {
    const pairs: MarketPair[] = JSON.parse(names);
    if (!active || pairs.length === 0) return undefined;
    return getGlobalQuotationSocketMgr()
      .getTickerWebSocket()
      .getTickerObservableBatch(pairs)
      .pipe(atMostEvery(1000), map(byMarket));
  }, [names, active]);
  return useLatest(stream, market);
}

/** The same as the trade service tells it, asked for once and again with each new `refreshKey`. */
export function useBotOrdersTickerRest(
  tradeApi: Pick<TradeAPI, 'queryTickerWithSymbolList'> | undefined,
  refreshKey: string | number,
  orders: readonly ExchangeOrder[],
  active: boolean,
): TickerMap | undefined {
  const names = JSON.stringify(pairsOfOrders(orders, ExchangeID.VURUDUZ2));
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new refresh key is a wish for a new answer
  const stream = useMemo(() => {
    const pairs: MarketPair[] = JSON.parse(names);
    if (!tradeApi || !active || pairs.length === 0) return undefined;
    // An empty answer is a failed one: what was known stays.
    return tradeApi.queryTickerWithSymbolList(pairs).pipe(
      filter(({ length }) => length > 0),
      map(byMarket),
    );
  }, [names, active, tradeApi, refreshKey]);
  return useLatest(stream, '');
}
