import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { listOf, number, recordOf } from '@/lib/common/readers';
import { now } from '@/lib/common/serverTime';
import type { PricePoint } from '@/lib/quotation/priceLine';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';

const readAnswer = recordOf({
  history_price: listOf(recordOf({ date: number, close: number }, 'date', 'close')),
});

/** Lengths of the intervals, in seconds. */
export const LineInterval = {
  '1m': 60,
  '5m': 300,
  '15m': 900,
  '30m': 1800,
  '1h': 3600,
  '4h': 14_400,
  '8h': 28_800,
  '12h': 43_200,
  '1d': 86_400,
  '7d': 604_800,
  '30d': 2_592_000,
} as const;
export type LineIntervalType = keyof typeof LineInterval;

/** Number of points that a price line must exceed. */
const LEAST_POINTS = 50;
const FEW_POINTS = 30;

/** Time span of a price line, in seconds, with its interval. */
export interface LineWindow {
  start: number;
  end: number;
  interval: LineIntervalType;
}

/** Time span of a price line. Without a `start`, the line covers as much past time as there is left until `end`. */
export function getDualPolyLineWindow(
  end: number,
  start = 2 * Math.round(now() / 1000) - end,
  leastPoints = LEAST_POINTS,
): LineWindow {
  const longest = (end - start) / leastPoints;
  const interval = (Object.keys(LineInterval) as LineIntervalType[]).findLast((each) => LineInterval[each] < longest);
  return { start, end, interval: interval ?? '1m' };
}

/** Interval and start for a smaller chart, which always covers as much past time as there is left until its end. */
export function getDualPolyLineInterval(_start: number, end: number): [interval: LineIntervalType, start: number] {
  const { interval, start } = getDualPolyLineWindow(end, undefined, FEW_POINTS);
  return [interval, start];
}

/**
 * Quote coin for a price line. For US dollars it is USDT: the price is much the same, and these markets have the
 * longest past.
 */
export const getAppropriateQuote = (quote: string): string =>
  !quote || quote.toUpperCase() === 'USD' ? 'USDT' : quote;

/** Prices of a coin from the start of a time span up to now. */
export function queryDualLine(
  base: string,
  quote: string,
  { start, end, interval }: LineWindow,
): Observable<PricePoint[]> {
  const moment = Math.floor(now() / 1000);
  return ObservableUtils.createGetRequestObservableV2(
    `${hosts().klineHost}/query_unite_candle_data`,
    {},
    {
      base,
      quote: getAppropriateQuote(quote),
      market: ExchangeID.VURUDUZ2,
      interval,
      start: start - LineInterval[interval],
      end: Math.min(end, moment),
      from: 'app',
    },
  ).pipe(
    map((answer) =>
      (readAnswer(answer)?.history_price ?? [])
        .filter(({ date }) => date <= moment)
        // The first candle began before the time span: it counts from the start of the span.
        .map(({ date, close }, index) => ({ x: index === 0 ? start : Math.max(date, start), y: close })),
    ),
  );
}
