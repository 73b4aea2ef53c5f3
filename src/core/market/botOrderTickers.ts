import { useMemo } from 'react';
import { filter, map, type Observable } from 'rxjs';
import { useLatest } from '@/lib/common/streamHooks';
import { atMostEvery } from '@/lib/quotation/atMostEvery';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import type { MarketPair } from '@/lib/quotation/SubsPairMgr';
import type { TickerMap, TickerRecord } from '@/lib/quotation/ticker';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { pairsOfOrder, priceKey } from '@/lib/trade/profit/livePrices';
import { atPrices } from '@/lib/trade/profit/orderProfit';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';

export function pairsOfOrders(orders: readonly ExchangeOrder[], market: string): MarketPair[] {
  const pairs = new Map<string, MarketPair>();
  for (const pair of orders.flatMap((order) => pairsOfOrder(order, market))) {
    if (pair.base !== pair.quote) pairs.set(priceKey(pair), pair);
  }
  return [...pairs.values()];
}

const byMarket = (tickers: readonly TickerRecord[]): TickerMap =>
  new Map(tickers.map((ticker) => [priceKey({ ...ticker, market: ticker.exchange }), ticker]));

/**
 * Tickers by "EXCHANGE/BASE/QUOTE", sent at most once a second. Prices of the last run count only while they are less
 * than a minute old: at old prices a bot that has lost money could show a gain.
 */
export const botOrderTickers = (pairs: readonly MarketPair[]): Observable<TickerMap> =>
  getGlobalQuotationSocketMgr()
    .getTickerWebSocket()
    .getCurrentTickerBatch([...pairs])
    .pipe(atMostEvery(1000), map(byMarket));

/**
 * The order with its profit at the prices known now, for an action that the user begins. Cards follow the prices
 * instead.
 */
export function atKnownPrices<O extends ExchangeOrder>(order: O): O {
  const tickers = getGlobalQuotationSocketMgr().getTickerWebSocket();
  const known = pairsOfOrders([order], ExchangeID.VURUDUZ2).flatMap(
    ({ market, base, quote }) => tickers.getCurrentTicker(market, base, quote) ?? [],
  );
  return atPrices(order, byMarket(known));
}

/** Tickers that the profits of these orders depend on. */
export function useBotOrdersTickerWebsocket(
  market: string,
  orders: readonly ExchangeOrder[],
  active: boolean,
): TickerMap | undefined {
  const names = JSON.stringify(pairsOfOrders(orders, market));
  const stream = useMemo(() => {
    const pairs: MarketPair[] = JSON.parse(names);
    if (!active || pairs.length === 0) return undefined;
    return botOrderTickers(pairs);
  }, [names, active]);
  return useLatest(stream, market);
}

/**
 * Tickers that the profits of these orders depend on, from the trade service. They are asked for once, and again with
 * each new `refreshKey`.
 */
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
    // An empty answer means a failure: the last tickers stay.
    return tradeApi.queryTickerWithSymbolList(pairs).pipe(
      filter(({ length }) => length > 0),
      map(byMarket),
    );
  }, [names, active, tradeApi, refreshKey]);
  return useLatest(stream, '');
}
