import { map, type Observable } from 'rxjs';
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { hosts } from '../common/dependency';
import { ErrorGenerate } from '../common/failure';
import { ObservableUtils } from '../common/ObservableUtils';
import { listOf, number, recordOf, text } from '../common/readers';
import { requestWithRetry } from '../common/requestWithRetry';
import { now } from '../common/serverTime';
import { ExchangeID } from '../trade/wireExchangeIds';
import type { SymbolRecord } from './symbolRecord';

/** Periods of a price line, with the numbers that requests have for them. */
export const TimeLineRequestType = { TYPE_7D: '1', TYPE_30D: '2', TYPE_90D: '3', TYPE_1Y: '4' } as const;
export type TimeLineRequestType = (typeof TimeLineRequestType)[keyof typeof TimeLineRequestType];

const SPANS: Record<TimeLineRequestType, number> = {
  1: 7 * DAY_IN_SECONDS,
  2: 30 * DAY_IN_SECONDS,
  3: 90 * DAY_IN_SECONDS,
  4: 365 * DAY_IN_SECONDS,
};

export interface PricePoint {
  /** Time in seconds since the epoch. */
  x: number;
  y: number;
}

const readClosing = recordOf({ date: number, close: number }, 'date', 'close');
const readLine = recordOf({ error_code: number, error_message: text, history_price: listOf(readClosing) });

/** Closing prices of a market up to now, oldest first. The request is repeated until it succeeds. */
export function queryPriceLine(
  { base, quote, isSpot }: Pick<SymbolRecord, 'base' | 'quote' | 'isSpot'>,
  type: TimeLineRequestType,
): Observable<PricePoint[]> {
  const url = `${hosts().klineHost}/query_merge_candle_data`;
  const market = isSpot ? ExchangeID.VURUDUZ2 : ExchangeID.ZORVIK_SWAP;
  const ask = () => {
    const end = Math.floor(now() / 1000);
    const query = { market, base, quote, start: end - SPANS[type], end, interval: type };
    return ObservableUtils.createGetRequestObservableV2(url, {}, query).pipe(
      map((answer) => {
        const { error_code: code, error_message: message = '', history_price: prices = [] } = readLine(answer) ?? {};
        if (code !== 0) throw ErrorGenerate.generateError(code ?? -1, message, { url });
        return prices.map(({ date, close }) => ({ x: date, y: close }));
      }),
    );
  };
  return requestWithRetry(ask, { name: 'query_merge_candle_data' });
}

const MOST_POINTS = 30;

/**
 * Reduces a line to as many points as a small chart can show: the first, the last, and some at even distances between
 * them.
 */
export function thinned<T>(points: readonly T[]): readonly T[] {
  const count = points.length;
  if (count <= MOST_POINTS) return points;
  const places = Array.from({ length: MOST_POINTS - 1 }, (_, k) => Math.round((k * count) / (MOST_POINTS - 2)));
  return [...places.filter((place) => place < count - 1), count - 1].map((place) => points[place] as T);
}
