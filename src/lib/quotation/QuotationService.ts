import { EMPTY, expand, last, map, type Observable } from 'rxjs';
import { hosts } from '../common/dependency';
import { isRecord } from '../common/isRecord';
import { ObservableUtils } from '../common/ObservableUtils';
import { requestWithRetry } from '../common/requestWithRetry';
import { ExchangeID } from '../trade/wireExchangeIds';
import { intervalLength, type KlineRecord, readCandle } from './candles';
import { readEach } from './readEach';
import type { KlineInterval } from './wire';

export interface KlineHistoryRequest {
  exchange?: string;
  base: string;
  quote: string;
  interval: KlineInterval;
  /** Start of the time span, in milliseconds since the epoch. */
  start: number;
  end: number;
}

export interface KlineHistory {
  /** Candles, oldest first. */
  data: KlineRecord[];
  /** Whether there are older candles. */
  hasMore: boolean;
}

const CANDLES_A_PAGE = 1000;

/** Longest time span of one request, in milliseconds. */
export const getMaxTimeRange = (interval: KlineInterval): number => CANDLES_A_PAGE * intervalLength(interval);

/**
 * Loads the candles before the known ones, and joins both. An answer without new candles means that the history ends
 * here.
 */
function loadEarlier(request: KlineHistoryRequest, held: KlineHistory): Observable<KlineHistory> {
  const { exchange: market = ExchangeID.VURUDUZ2, base, quote, interval } = request;
  const end = held.data[0]?.time ?? request.end;
  const start = Math.max(request.start, end - getMaxTimeRange(interval));
  const seconds = { start: Math.round(start / 1000), end: Math.round(end / 1000) };
  const url = `${hosts().klineHost}/query_unite_candle_data`;
  const ask = () =>
    ObservableUtils.createGetRequestObservableV2(url, {}, { market, base, quote, interval, ...seconds });
  return requestWithRetry(ask, { name: 'query_unite_candle_data', maxRetryCount: 1 }).pipe(
    map((answer) => {
      const { history_price: sent, pre_has_more } = isRecord(answer) ? answer : {};
      const candles = Array.isArray(sent) ? readEach(sent, readCandle) : [];
      const earlier = candles.filter(({ time }) => held.data.length === 0 || time < end);
      return { data: [...earlier, ...held.data], hasMore: pre_has_more === true && earlier.length > 0 };
    }),
  );
}

export const QuotationService = {
  /** Candles of a time span, from as many requests as needed. */
  getKlineData(request: KlineHistoryRequest): Observable<KlineHistory> {
    const isWhole = ({ data: [first], hasMore }: KlineHistory) => !hasMore || !first || first.time <= request.start;
    return loadEarlier(request, { data: [], hasMore: true }).pipe(
      expand((held) => (isWhole(held) ? EMPTY : loadEarlier(request, held))),
      last(),
    );
  },
};
