import type { AxiosResponse } from 'axios';
import { catchError, map, type Observable, of, switchMap, take, throwError } from 'rxjs';
import { getTradeDependencyInstance } from './dependency';
import { isRecord } from './isRecord';
import { measureServerTime } from './serverTime';
import { signInNumber } from './signIn';
import { tradingTokens } from './tradingTokens';
import { ACCESS_REFUSED, SIGNATURE_REFUSED, TRADING_REFUSED } from './wireRefusals';

const REFUSALS: readonly unknown[] = [ACCESS_REFUSED, TRADING_REFUSED, SIGNATURE_REFUSED];

const isRefusal = (answer?: AxiosResponse<unknown>): answer is AxiosResponse<{ code: number }> =>
  isRecord(answer?.data) && REFUSALS.includes(answer.data.code);

/** Text of a request that contains its tokens: the headers, and for a few calls the body. */
const tokensIn = ({ config: { headers, data } }: AxiosResponse): string =>
  `${[headers.Authorization, headers['Trade-Token']].filter(Boolean).join('|')} ${data ?? ''}`;

/**
 * Renews all tokens of a refused call, once for all waiting calls: the code doesn't tell which of them is bad. A token
 * that was renewed since the call was sent stays. `sent` is the text that contained the tokens.
 */
export function renewRefused(code: number, sent: string): Observable<unknown> {
  const dependency = getTradeDependencyInstance();
  tradingTokens.forget(sent);
  const timed = code === SIGNATURE_REFUSED ? measureServerTime().pipe(catchError(() => of(undefined))) : of(undefined);
  return timed.pipe(
    switchMap(() => dependency.getAccessToken()),
    take(1),
    switchMap((token) => (sent.includes(token) ? dependency.getAccessToken(true).pipe(take(1)) : of(token))),
  );
}

/**
 * Renews refused tokens and sends the call once more, for every call that has any. The refused call wasn't carried out,
 * so even an order can be sent again. `attempt` must read its tokens and sign at each subscription. Nothing is repeated
 * after another user has signed in.
 */
export const withGoodTokens = (attempt: Observable<AxiosResponse<unknown>>): Observable<AxiosResponse<unknown>> =>
  attempt.pipe(
    // Some services refuse with an HTTP status.
    catchError((error) => (isRefusal(error?.response) ? of(error.response) : throwError(() => error))),
    switchMap((answer) => {
      if (!isRefusal(answer)) return of(answer);
      return renewRefused(answer.data.code, tokensIn(answer)).pipe(
        map(() => answer.config.signIn === signInNumber()),
        catchError(() => of(false)),
        switchMap((canRepeat) => (canRepeat ? attempt : of(answer))),
      );
    }),
  );
