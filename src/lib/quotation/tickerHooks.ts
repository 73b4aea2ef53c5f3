import { useMemo } from 'react';
import { filter, map, take, tap } from 'rxjs';
import { useLatest, useSnapshot } from '../common/streamHooks';
import { ExchangeID } from '../trade/wireExchangeIds';
import { atMostEvery } from './atMostEvery';
import { getGlobalQuotationSocketMgr } from './QuotationSocketMgr';
import type { MarketPair } from './SubsPairMgr';
import type { PairName } from './symbolRecord';
import type { TickerMap, TickerRecord } from './ticker';

export interface TickerOptions {
  exchange?: string;
  /** Shortest time between two values, in milliseconds; 0 follows every change. */
  interval?: number;
  isActive?: boolean;
  /** Reads one fresh value from the exchange, and doesn't follow its changes. */
  onlyOnce?: boolean;
}

/**
 * Whether a coin's name is that of a perpetual swap. These are on an exchange of their own, and their names end in
 * ".SWAP" or ".CMSWAP".
 */
export const isFutureCoin = (base: string): boolean => /\.(CM)?SWAP$/.test(base);
export const marketOf = (base: string): string => (isFutureCoin(base) ? ExchangeID.ZORVIK_SWAP : ExchangeID.VURUDUZ2);

const tickerSocket = () => getGlobalQuotationSocketMgr().getTickerWebSocket();

/** Ticker of a pair. The component draws again only when this pair's ticker has changed. */
export function useTicker(options: TickerOptions & Partial<PairName>): TickerRecord | undefined {
  const { base = '', quote = '', interval = 0, isActive = true, onlyOnce = false } = options;
  const exchange = options.exchange ?? marketOf(base);
  const isNamed = base !== '' && quote !== '';
  const stream = useMemo(() => {
    if (!isActive || !isNamed) return undefined;
    if (onlyOnce) return tickerSocket().getFreshTicker(exchange, base, quote);
    return tickerSocket().getTickerObservableByPair(exchange, base, quote).pipe(atMostEvery(interval));
  }, [isActive, isNamed, base, quote, exchange, interval, onlyOnce]);
  const live = useSnapshot(onlyOnce ? undefined : stream, () =>
    isNamed ? tickerSocket().getTicker(exchange, base, quote) : undefined,
  );
  const once = useLatest(onlyOnce ? stream : undefined, `${exchange}/${base}/${quote}`);
  return onlyOnce ? once : live;
}

/** Tickers of some pairs by "BASE/QUOTE". The map stays the same object until one of them has changed. */
export function useTickerBatch({
  symbols,
  exchange = ExchangeID.VURUDUZ2,
  interval = 0,
  isActive = true,
}: Omit<TickerOptions, 'onlyOnce'> & { symbols: readonly PairName[] }): TickerMap | undefined {
  const names = JSON.stringify(symbols.map(({ base, quote }) => ({ market: exchange, base, quote })));
  const stream = useMemo(() => {
    const pairs: MarketPair[] = JSON.parse(names);
    if (!isActive || pairs.length === 0) return undefined;
    return tickerSocket()
      .getTickerObservableBatch(pairs)
      .pipe(
        atMostEvery(interval),
        map((tickers) => new Map(tickers.map((ticker) => [ticker.symbol, ticker]))),
      );
  }, [names, interval, isActive]);
  return useLatest(stream, exchange);
}

/** Least number of tickers of a complete exchange: the first message after a start may have only a few pairs. */
const FULL_BOARD = 20;

/**
 * All tickers of an exchange, updated every second, or read once when enough of them are current. The component draws
 * at each update: lists need `useTickerOrder` instead, and their rows `useTicker`.
 */
export function useAllTicker({
  exchange = ExchangeID.VURUDUZ2,
  interval = 1000,
  isActive = true,
  onlyOnce = false,
}: TickerOptions): TickerMap | undefined {
  const stream = useMemo(() => {
    if (!isActive) return undefined;
    const socket = tickerSocket();
    const boards = socket.getTickerObservable(exchange, interval);
    const isCurrent = ({ base, quote }: TickerRecord) => socket.getCurrentTicker(exchange, base, quote) !== undefined;
    return onlyOnce
      ? boards.pipe(
          map((tickers) => new Map([...tickers].filter(([, ticker]) => isCurrent(ticker)))),
          filter(({ size }) => size > FULL_BOARD),
          take(1),
        )
      : boards;
  }, [isActive, exchange, interval, onlyOnce]);
  return useLatest(stream, exchange);
}

/**
 * A list whose order depends on prices. `arrange` sorts, ranks or picks, and must stay the same function. The order is
 * checked every few seconds, and the array stays the same while nothing has moved, so a thousand rows cost nothing when
 * prices change.
 */
export function useTickerOrder<T>(
  arrange: (tickers: TickerMap) => readonly T[],
  { exchange = ExchangeID.VURUDUZ2, interval = 3000, isActive = true }: Omit<TickerOptions, 'onlyOnce'> = {},
): readonly T[] {
  const order = useMemo(() => {
    let list = arrange(tickerSocket().getTickers(exchange));
    const changes = tickerSocket()
      .getTickerObservable(exchange, interval)
      .pipe(
        map(arrange),
        filter((next) => next.length !== list.length || next.some((item, index) => item !== list[index])),
        tap((next) => {
          list = next;
        }),
      );
    return { changes, read: () => list };
  }, [arrange, exchange, interval]);
  return useSnapshot(isActive ? order.changes : undefined, order.read);
}
