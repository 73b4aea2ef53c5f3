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
  /** At most one new value every so many ms; 0 follows every change. */
  interval?: number;
  isActive?: boolean;
  /** Takes one value as the exchange gives it now, and leaves. */
  onlyOnce?: boolean;
}

/** Perpetual swaps stand on an exchange of their own; their names end in what they are settled in. */
export const isFutureCoin = (base: string): boolean => /\.(CM)?SWAP$/.test(base);
export const marketOf = (base: string): string => (isFutureCoin(base) ? ExchangeID.ZORVIK_SWAP : ExchangeID.VURUDUZ2);

const tickerSocket = () => getGlobalQuotationSocketMgr().getTickerWebSocket();

/** One pair's price. The component draws again only when this pair's ticker has changed. */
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

/** A map of the pairs' tickers that stands: a new one comes when one of them has changed. */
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

/** A whole board has this many tickers at least; the first frame after a start may hold only a few pairs. */
const FULL_BOARD = 20;

/**
 * All tickers of an exchange, anew every second, or once when there is a full board of current ones. The component draws
 * each time: a list wants `useTickerOrder`, and its rows `useTicker`.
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
 * A list that prices put in order: `arrange` sorts, ranks or picks, and is a stable function. The order is looked at
 * again every few seconds and stays the same array while nothing has moved, so a thousand rows cost nothing on a tick.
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
