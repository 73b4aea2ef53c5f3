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

// Prices as screens follow them: by pair, and only while the screen is in front. The pair's name tells its exchange.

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

/** Of a perpetual swap, whatever its name ends in. */
export const useFutureTicker = (base?: string, quote?: string, onlyOnce = false) =>
  useTickerWithExchange(ExchangeID.ZORVIK_SWAP, base, quote, usePageFocused(), onlyOnce);

/** Draws at most once every `interval` ms. */
export const useTickerWithExchangeInterval = (base: string | undefined, quote: string | undefined, interval: number) =>
  Quotation.useTicker({ base, quote, interval, isActive: usePageFocused() });

/** For the full-screen chart, which is no page of the navigator. */
export const useTickerWithFullTradingView = (base?: string, quote?: string, exchange: string = ExchangeID.VURUDUZ2) =>
  Quotation.useTicker({ exchange, base, quote });

/** All tickers by "BASE/QUOTE", anew every second; with `waitFull` once, when the whole board is there. */
export const useAllTicker = (active = true, spot = true, waitFull = false): TickerMap | undefined =>
  Quotation.useAllTicker({ exchange: exchangeOf(spot), isActive: active, onlyOnce: waitFull });

/** Those of the spot market, and whether they are still to come. */
export function useFullTicker(active = true): [tickers: TickerMap | undefined, isLoading: boolean] {
  const tickers = useAllTicker(active);
  return [tickers, active && !tickers];
}

/** The tickers of some pairs by "BASE/QUOTE". */
export const useTickerBatch = (active: boolean, pairs: readonly PairName[], spot = true): TickerMap | undefined =>
  Quotation.useTickerBatch({ symbols: pairs, exchange: exchangeOf(spot), isActive: active });

const ASK_EVERY = 5000;

/** A pair's price as the trade service tells it, asked for every five seconds or once. */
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
