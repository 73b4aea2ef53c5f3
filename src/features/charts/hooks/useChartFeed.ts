import { useCallback, useEffect, useMemo, useState } from 'react';
import { BehaviorSubject, filter, firstValueFrom, ignoreElements, map, merge, takeWhile, tap, timer } from 'rxjs';
import { useCandles } from '@/core/market/symbolMarketHooks';
import type { Candles } from '@/lib/quotation/CandleSeries';
import type { KlineRecord } from '@/lib/quotation/candles';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { KlineInterval } from '@/lib/quotation/wire';
import { COUNTED_IN, combinedCandles } from '../combined/combinedPrices';
import type { CandlePage, ChartCandle } from '../drawing/chartProps';

const toChart = ({ time, open, high, low, close, volume }: KlineRecord): ChartCandle => ({
  timestamp: time,
  open,
  high,
  low,
  close,
  volume,
});

interface Known extends Pick<Candles, 'candles' | 'hasEarlier'> {
  source: string;
}

/** Candles before a time, or all that are known. Nothing while they are still to come. */
function pageOf({ candles, hasEarlier }: Known, before: number | null): CandlePage | undefined {
  if (!candles) return undefined;
  const wanted = before === null ? candles : candles.filter(({ time }) => time < before);
  if (wanted.length === 0 && hasEarlier) return undefined;
  return { candles: wanted.map(toChart), hasOlder: hasEarlier };
}

const ASK_AGAIN = 2000;
const NONE: CandlePage = { candles: [], hasOlder: false };

/** Candles that follow the market, with a function that loads earlier ones. */
type Series = ReturnType<typeof useCandles>;

/** Data that a chart draws, with the name of what it shows. */
export type ChartFeed = ReturnType<typeof useFeed>;

/**
 * Offers candles in the way that the chart takes them: pages when it asks for them, and the newest candles as they
 * change.
 */
function useFeed(subject: string, { candles, hasEarlier, hasFailed, revision, loadEarlier, retry }: Series) {
  const source = `${subject} ${revision}`;
  const [known] = useState(() => new BehaviorSubject<Known | undefined>(undefined));
  useEffect(() => known.next({ source, candles, hasEarlier }), [known, source, candles, hasEarlier]);
  useEffect(() => () => known.next(undefined), [known]);

  const load = useCallback(
    (wanted: string, before: number | null): Promise<CandlePage> => {
      const isWanted = () => known.value?.source === wanted;
      const pages = known.pipe(
        // The chart asks for its first page a moment before `known` has this source.
        takeWhile(() => before === null || isWanted()),
        map((held) => (held && isWanted() ? pageOf(held, before) : undefined)),
        filter((page) => page !== undefined),
      );
      if (before === null) return firstValueFrom(pages);
      // A failed request isn't repeated by itself, so it is asked for again and again. While a request runs,
      // `loadEarlier` does nothing.
      const asking = timer(0, ASK_AGAIN).pipe(takeWhile(isWanted), tap(loadEarlier), ignoreElements());
      return firstValueFrom(merge(pages, asking), { defaultValue: NONE });
    },
    [known, loadEarlier],
  );
  const newest = useMemo(() => candles?.slice(-2).map(toChart), [candles]);
  return { subject, source, load, newest, hasFailed, retry };
}

export const useChartFeed = (symbol: SymbolRecord, interval: KlineInterval): ChartFeed =>
  useFeed(`${symbol.symbol} ${interval}`, useCandles(symbol, interval));

/** Candles for the price of one coin in another, worked out from the prices of both. */
export function useCombinedFeed({ base, quote }: PairName, interval: KlineInterval): ChartFeed {
  const one = useCandles({ base, quote: COUNTED_IN, isSpot: true }, interval);
  const other = useCandles({ base: quote, quote: COUNTED_IN, isSpot: true }, interval);
  const series = useMemo(
    () => ({
      ...combinedCandles(one, other),
      loadEarlier: () => {
        one.loadEarlier();
        other.loadEarlier();
      },
      retry: () => {
        one.retry();
        other.retry();
      },
    }),
    [one, other],
  );
  return useFeed(`${base} in ${quote} ${interval}`, series);
}
