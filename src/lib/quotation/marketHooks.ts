import { useMemo } from 'react';
import { useLatest } from '../common/streamHooks';
import { ExchangeID } from '../trade/wireExchangeIds';
import { atMostEvery } from './atMostEvery';
import type { FuturesIndexRecord } from './FuturesWebSocket';
import type { OrderBookRecord } from './orderBook';
import { getGlobalQuotationSocketMgr } from './QuotationSocketMgr';
import type { TradeRecord } from './TradesWebSocket';
import type { PairName } from './tickerHooks';

interface OrderBookOptions extends PairName {
  exchange?: string;
  /** Decimals of the price that levels are joined to. */
  precision?: number;
  /** The price step itself; it goes before the decimals. */
  tickSize?: string;
  /** At most one book every so many ms. */
  duration?: number;
  /** Levels a side. */
  limit?: number;
  focused?: boolean;
}

/** 2 gives "0.01". The server repeats the text with each book, so it is never "1e-8". */
const stepText = (decimals: number): string => (1 / 10 ** decimals).toFixed(decimals);

export function useOrderBookData({
  base,
  quote,
  exchange = ExchangeID.VURUDUZ2,
  precision,
  tickSize,
  duration = 0,
  limit = 20,
  focused = true,
}: OrderBookOptions): OrderBookRecord | undefined {
  const step = tickSize || (precision === undefined ? undefined : stepText(precision));
  const stream = useMemo(() => {
    if (!focused || !base || !quote || limit <= 0) return undefined;
    const books = getGlobalQuotationSocketMgr().getOrderBookV2WebSocket();
    return books
      .getOrderBookObservable({ market: exchange, base, quote, limit, precision: step })
      .pipe(atMostEvery(duration));
  }, [base, quote, exchange, step, duration, limit, focused]);
  return useLatest(stream, `${exchange}/${base}/${quote}`);
}

interface TradesOptions extends PairName {
  exchange?: string;
  isActive?: boolean;
  maxCount?: number;
}

/** The newest trades first. */
export function useTrades({
  base,
  quote,
  exchange = ExchangeID.VURUDUZ2,
  isActive = true,
  maxCount = 100,
}: TradesOptions): readonly TradeRecord[] | undefined {
  const stream = useMemo(() => {
    if (!isActive || !base || !quote) return undefined;
    return getGlobalQuotationSocketMgr().getTradesWebSocket().getTradesObservable(exchange, base, quote, maxCount);
  }, [base, quote, exchange, isActive, maxCount]);
  return useLatest(stream, `${exchange}/${base}/${quote}`);
}

interface FuturesIndexOptions extends Partial<PairName> {
  exchange?: string;
  isActive?: boolean;
  /** At most one record every so many ms. */
  frequency?: number;
}

/** Mark price, index price and next funding of a perpetual contract. */
export function useFuturesIndex({
  base,
  quote,
  exchange = ExchangeID.VURUDUZ2,
  isActive = false,
  frequency = 1000,
}: FuturesIndexOptions): FuturesIndexRecord | undefined {
  const stream = useMemo(() => {
    if (!isActive || !base || !quote) return undefined;
    return getGlobalQuotationSocketMgr()
      .getFIndexWebSocket()
      .getFIndexObservableByPair(exchange, base, quote)
      .pipe(atMostEvery(frequency));
  }, [base, quote, exchange, isActive, frequency]);
  return useLatest(stream, `${exchange}/${base}/${quote}`);
}
