import { useEffect, useMemo } from 'react';
import { distinctUntilChanged, filter, map, type Observable, throwError } from 'rxjs';
import { useLatest, useSubject } from '../common/streamHooks';
import { ExchangeID } from '../trade/wireExchangeIds';
import { atMostEvery } from './atMostEvery';
import { CandleSeries, type Candles } from './CandleSeries';
import type { FuturesIndexMap, FuturesIndexRecord } from './FuturesWebSocket';
import type { OrderBookRecord } from './orderBook';
import { getGlobalQuotationSocketMgr } from './QuotationSocketMgr';
import type { MarketPair } from './SubsPairMgr';
import type { PairName, SymbolRecord } from './symbolRecord';
import type { TradeRecord } from './TradesWebSocket';
import { useTicker } from './tickerHooks';
import type { KlineInterval } from './wire';

interface OrderBookOptions extends PairName {
  exchange?: string;
  /** Number of decimals of the prices into which levels are combined. */
  precision?: number;
  /** Price step into which levels are combined. It is used in place of `precision`. */
  tickSize?: string;
  /** Shortest time between two order books, in milliseconds. */
  duration?: number;
  /** Number of price levels on each side. */
  limit?: number;
  focused?: boolean;
}

/**
 * Price step for a number of decimals: 2 gives "0.01". The server repeats this text with each order book, so it is
 * never "1e-8".
 */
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

interface CandleOptions extends PairName {
  exchange?: string;
  interval: KlineInterval;
  isActive?: boolean;
}

/**
 * Candles of a market, with `loadEarlier` for a chart that is dragged back and `retry` for a service that doesn't
 * answer.
 */
export function useCandles({
  base,
  quote,
  exchange = ExchangeID.VURUDUZ2,
  interval,
  isActive = true,
}: CandleOptions): Candles & Pick<CandleSeries, 'loadEarlier' | 'retry'> {
  const series = useMemo(
    () => new CandleSeries({ market: exchange, base, quote, interval }),
    [exchange, base, quote, interval],
  );
  useEffect(() => {
    if (!isActive) return;
    const following = series.follow();
    return () => following.unsubscribe();
  }, [series, isActive]);
  const { loadEarlier, retry } = series;
  return { ...useSubject(series.state), loadEarlier, retry };
}

interface TradesOptions extends PairName {
  exchange?: string;
  isActive?: boolean;
  maxCount?: number;
}

/** Latest trades of a market, newest first. */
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

interface LatestPriceOptions extends PairName {
  exchange?: string;
  /** Shortest time between two prices, in milliseconds. */
  interval?: number;
}

/** Price of the latest trade, whenever it changes. */
export function getLatestPriceOb(options: LatestPriceOptions): Observable<number> {
  const { base, quote, exchange = ExchangeID.VURUDUZ2, interval = 0 } = options;
  if (!base || !quote) return throwError(() => new Error(`Invalid params: ${JSON.stringify(options)}`));
  const trades = getGlobalQuotationSocketMgr().getTradesWebSocket().getTradesObservable(exchange, base, quote, 1);
  return trades.pipe(
    map(([latest]) => latest?.price),
    filter((price) => price !== undefined),
    distinctUntilChanged(),
    atMostEvery(interval),
  );
}

export function useLatestPrice(options: LatestPriceOptions & { isActive?: boolean }): number | undefined {
  const { base, quote, exchange, interval, isActive = true } = options;
  const stream = useMemo(
    () => (isActive ? getLatestPriceOb({ base, quote, exchange, interval }) : undefined),
    [base, quote, exchange, interval, isActive],
  );
  return useLatest(stream, `${exchange}/${base}/${quote}`);
}

const DOLLARS: readonly string[] = ['USDT', 'USDC', 'USDP', 'BUSD'];

function marketWithPrice(coin: string, symbols: ReadonlyMap<string, SymbolRecord>): SymbolRecord | undefined {
  const usual = ['USDT', 'BTC', 'ETH'].flatMap((quote) => symbols.get(`${coin}/${quote}`) ?? []);
  return usual[0] ?? [...symbols.values()].find(({ base }) => base === coin);
}

/** Price of a coin in US dollars, read once. Undefined until the price is known; null for a coin without a market. */
export function useFiatPrice(
  coin: string,
  symbols: ReadonlyMap<string, SymbolRecord>,
  isActive = true,
): number | null | undefined {
  const isDollar = DOLLARS.includes(coin);
  const market = useMemo(() => (isDollar ? undefined : marketWithPrice(coin, symbols)), [isDollar, coin, symbols]);
  const ticker = useTicker({ base: market?.base, quote: market?.quote, isActive, onlyOnce: true });
  if (isDollar) return 1;
  return market ? ticker?.fiat : null;
}

const indexSocket = () => getGlobalQuotationSocketMgr().getFIndexWebSocket();

interface FuturesIndexOptions extends Partial<PairName> {
  exchange?: string;
  isActive?: boolean;
  /** Shortest time between two records, in milliseconds. */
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
    return indexSocket().getFIndexObservableByPair(exchange, base, quote).pipe(atMostEvery(frequency));
  }, [base, quote, exchange, isActive, frequency]);
  return useLatest(stream, `${exchange}/${base}/${quote}`);
}

/** Mark prices, index prices and next funding of several contracts, by "BASE/QUOTE". */
export function useFuturesIndexes(
  pairs: readonly MarketPair[],
  isActive: boolean,
  frequency = 1000,
): FuturesIndexMap | undefined {
  const names = JSON.stringify(pairs);
  const stream = useMemo(() => {
    const wanted: MarketPair[] = JSON.parse(names);
    if (!isActive || wanted.length === 0) return undefined;
    return indexSocket().getFIndexObservableBatch(wanted).pipe(atMostEvery(frequency));
  }, [names, isActive, frequency]);
  return useLatest(stream, names);
}

/** Mark prices, index prices and next funding of all contracts of an exchange. */
export function useAllFuturesIndexMap(
  exchange: string = ExchangeID.VURUDUZ2,
  isActive = false,
  frequency = 1000,
): FuturesIndexMap | undefined {
  const stream = useMemo(
    () => (isActive ? indexSocket().getFIndexObservableByEx(exchange).pipe(atMostEvery(frequency)) : undefined),
    [exchange, isActive, frequency],
  );
  return useLatest(stream, exchange);
}
