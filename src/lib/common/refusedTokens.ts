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

/** The texts in which tokens go out; a few calls have theirs in the body. */
const tokensIn = ({ config: { headers, data } }: AxiosResponse): string =>
  `${[headers.Authorization, headers['Trade-Token']].filter(Boolean).join('|')} ${data ?? ''}`;

/**
 * Renews what a service refused, once for all calls that wait: a token that is new since the call was sent stays. `sent`
 * is the text in which the tokens went out.
 */
export function renewRefused(code: number, sent: string): Observable<unknown> {
  const dependency = getTradeDependencyInstance();
  if (code !== ACCESS_REFUSED) tradingTokens.forget(sent);
  const timed = code === SIGNATURE_REFUSED ? measureServerTime().pipe(catchError(() => of(undefined))) : of(undefined);
  return timed.pipe(
    switchMap(() => dependency.getAccessToken()),
    take(1),
    switchMap((token) => {
      // Beside a trading token that is refused, the access token is good.
      const isRefused = sent.includes(token) && !(code === TRADING_REFUSED && sent.includes('|'));
      return isRefused ? dependency.getAccessToken(true).pipe(take(1)) : of(token);
    }),
  );
}

/**
 * The one answer to refused tokens, for every call that carries any: they are renewed and the call runs once more. It
 * was refused, so it wasn't carried out, and even an order can go out again. `attempt` reads its tokens and signs at each
 * subscription. Never for somebody else who has signed in meanwhile.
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
