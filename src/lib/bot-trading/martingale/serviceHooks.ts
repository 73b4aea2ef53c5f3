import { useMemo } from 'react';
import { catchError, map, type Observable, of } from 'rxjs';
import { requestWithRetry } from '../../common/requestWithRetry';
import { useLatest } from '../../common/streamHooks';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { readServiceError, toJson } from '../../trade/serverErrors/serviceError';
import type { WireMartingaleAdvice } from '../../trade/wireAdvice';

const MOST_RETRIES = 3;

/** Answer of a service, whether it is still awaited, and the reason why there is none. */
export type Asked<T> = [answer: T, isLoading: boolean, error: string];

/** Asks a service until it answers, a few times at most. */
export const askService = <T>(name: string, ask: () => Observable<T>, nothing: T): Observable<Asked<T>> =>
  requestWithRetry(ask, { name, maxRetryCount: MOST_RETRIES }).pipe(
    map((answer): Asked<T> => [answer, false, '']),
    catchError((error) => of<Asked<T>>([nothing, false, readServiceError(error).message || toJson(error)])),
  );

const NO_ADVICE: WireMartingaleAdvice[] = [];

/** Suggested settings for a pair, one set for each taste of risk. Another `attempt` asks the service again. */
export function useMartingaleAIInfo(
  tradeApi: TradeAPI,
  base: string,
  quote: string,
  attempt = 0,
): Asked<WireMartingaleAdvice[]> {
  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt is another question
  const answers = useMemo(
    () => askService('martingale advice', () => tradeApi.requestMTGAIStrategyWithSymbol(base, quote), NO_ADVICE),
    [tradeApi, base, quote, attempt],
  );
  return useLatest(answers, `${base}/${quote} ${attempt}`) ?? [NO_ADVICE, true, ''];
}
