import { useMemo } from 'react';
import { catchError, EMPTY, filter, take } from 'rxjs';
import { poll } from '@/lib/common/polling';
import { useLatest } from '@/lib/common/streamHooks';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { TickerMap, TickerRecord } from '@/lib/quotation/ticker';
import * as Quotation from '@/lib/quotation/tickerHooks';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { usePageFocused } from '../PageFocusManager';

// This file has the hooks for prices on screens. Most of them follow a pair only while its screen is in front. Where no
// exchange is given, the pair's name tells it.

const exchangeOf = (isSpot: boolean): string => (isSpot ? ExchangeID.VURUDUZ2 : ExchangeID.ZORVIK_SWAP);

export const useTickerWithExchange = (
  exchange: string | undefined,
  base: string | undefined,
  quote: string | undefined,
  active: boolean,
  onlyOnce = false,
): TickerRecord | undefined => Quotation.useTicker({ exchange, base, quote, isActive: active, onlyOnce });

export const useTickerWithFocus = (base?: string, quote?: string, onlyOnce = false, focused = true) =>
  Quotation.useTicker({ base, quote, isActive: focused, onlyOnce });

export const useTicker = (base?: string, quote?: string, onlyOnce = false) =>
  useTickerWithFocus(base, quote, onlyOnce, usePageFocused());

/** Ticker of a perpetual swap, whatever the pair's name ends in. */
export const useFutureTicker = (base?: string, quote?: string, onlyOnce = false) =>
  useTickerWithExchange(ExchangeID.ZORVIK_SWAP, base, quote, usePageFocused(), onlyOnce);

/** A pair's ticker, which draws the component at most once every `interval` ms. */
export const useTickerWithExchangeInterval = (base: string | undefined, quote: string | undefined, interval: number) =>
  Quotation.useTicker({ base, quote, interval, isActive: usePageFocused() });

/**
 * A pair's ticker for the full-screen chart. It is followed all the time, since that chart is no page of the navigator.
 */
export const useTickerWithFullTradingView = (base?: string, quote?: string, exchange: string = ExchangeID.VURUDUZ2) =>
  Quotation.useTicker({ exchange, base, quote });

/** All tickers by "BASE/QUOTE", every second. With `waitFull` they come once, when the whole list is there. */
export const useAllTicker = (active = true, spot = true, waitFull = false): TickerMap | undefined =>
  Quotation.useAllTicker({ exchange: exchangeOf(spot), isActive: active, onlyOnce: waitFull });

/** All tickers of the spot market, and whether they are still loading. */
export function useFullTicker(active = true): [tickers: TickerMap | undefined, isLoading: boolean] {
  const tickers = useAllTicker(active);
  return [tickers, active && !tickers];
}

/** The tickers of some pairs by "BASE/QUOTE". */
export const useTickerBatch = (active: boolean, pairs: readonly PairName[], spot = true): TickerMap | undefined =>
  Quotation.useTickerBatch({ symbols: pairs, exchange: exchangeOf(spot), isActive: active });

const ASK_EVERY = 5000;

/** A pair's ticker from the trade service, asked for every five seconds or once. */
export function useTickerForUI(
  tradeApi: Pick<TradeAPI, 'queryTickerByRest'> | undefined,
  base: string,
  quote: string,
  active: boolean,
  once = false,
): TickerRecord | undefined {
  const stream = useMemo(() => {
    if (!tradeApi || !active) return undefined;
    const answers = poll(ASK_EVERY, () => tradeApi.queryTickerByRest(base, quote).pipe(catchError(() => EMPTY))).pipe(
      filter((ticker) => ticker !== null),
    );
    return once ? answers.pipe(take(1)) : answers;
  }, [tradeApi, base, quote, active, once]);
  return useLatest(stream, `${base}/${quote}`);
}
