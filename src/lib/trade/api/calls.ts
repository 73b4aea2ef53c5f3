import {
  catchError,
  identity,
  type MonoTypeOperatorFunction,
  map,
  type Observable,
  of,
  retry,
  throwError,
  timer,
} from 'rxjs';
import { AccessAuthHeaderObservable, withHeaders } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { payload, taken } from '@/lib/common/envelope';
import { isOutcomeUnknown, isUnanswered, TIME_OUT, TradeHttpErrorCode } from '@/lib/common/failure';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { ObservableUtils, withQuery } from '@/lib/common/ObservableUtils';
import { request, requestData } from '@/lib/common/request';
import { acquireKeyResolver, type SignedMethod } from '@/lib/common/Signer';
import type { TradeTokenType } from '@/lib/common/tradingTokens';
import { ORDER_SERVICE_PATHS } from '../wirePaths';

/** The address of a call at the order service. */
export const orderService = (path: keyof typeof ORDER_SERVICE_PATHS): string =>
  hosts().TRADE_HOST + ORDER_SERVICE_PATHS[path];

const SENDS_AGAIN = 2;
const SEND_PAUSE = 1000;

/**
 * Repeats a request after a lost answer: only for changes with the same result when they arrive twice. After a time-out
 * the request has been repeated already.
 */
const sendAgainWhenLost = <T>(): MonoTypeOperatorFunction<T> =>
  retry({
    count: SENDS_AGAIN,
    delay: (failure, count) =>
      isOutcomeUnknown(failure) && failure.code !== TIME_OUT ? timer(count * SEND_PAUSE) : throwError(() => failure),
  });

const bearer = withHeaders((headers) =>
  AccessAuthHeaderObservable(headers, true, TradeHttpErrorCode.tokenUnAuthorized, 'UnAuthorized'),
);

/** Calls with the account's access token. Signed-out users get failure -401, and nothing is sent. */
export const authorized = {
  get: <T>(url: string, query?: object): Observable<T> => ObservableUtils.getV2<T>(url, query, undefined, true),
  post: <T>(url: string, body?: object): Observable<T> =>
    ObservableUtils.postV2<T>(url, body, undefined, true).pipe(tellLostOutcome()),
  /** A POST that makes something, named by the field `id`. An accepted answer may lack it, and all else. */
  create: <T extends object>(url: string, body: object, id: keyof T & string): Observable<Partial<T>> =>
    request('POST', url, { body, prepare: bearer }).pipe(
      map((answer) => taken(answer, url, id) as Partial<T>),
      tellLostOutcome(),
    ),
  patch: <T>(url: string, body?: object): Observable<T> =>
    ObservableUtils.patchV2<T>(url, body, undefined, true).pipe(tellLostOutcome()),
  /** A POST that only reads. */
  ask: <T>(url: string, body: object): Observable<T> =>
    requestData<T>('POST', url, { body, repeatable: true, prepare: bearer }),
  /**
   * `postAgain` and `delete` are sent again after a lost answer: the service must treat both requests as one. Never for
   * money.
   */
  postAgain: <T>(url: string, body: object): Observable<T> =>
    requestData<T>('POST', url, { body, repeatable: true, prepare: bearer }).pipe(sendAgainWhenLost()),
  delete: <T>(url: string, params: object): Observable<T> =>
    requestData<T>('DELETE', url, { params, repeatable: true, prepare: bearer }).pipe(sendAgainWhenLost()),
};

/** Calls with the access token and the spot token, such as those about earning. */
export const withSpotToken = {
  get: <T>(url: string, query?: object): Observable<T> =>
    ObservableUtils.getWithAccessAndSpotAuth<T>(url, undefined, query),
  post: <T>(url: string, body?: object): Observable<T> =>
    ObservableUtils.postWithAccessAndSpotAuth<T>(url, undefined, body).pipe(tellLostOutcome()),
};

/** Calls to the older services, which take the access token without "Bearer". */
export const authorizedBare = {
  get: <T>(url: string, query?: object): Observable<T> => ObservableUtils.get<T>(url, query, undefined, true),
  post: <T>(url: string, body?: object): Observable<T> =>
    ObservableUtils.post<T>(url, body, undefined, true).pipe(tellLostOutcome()),
};

/** A POST that needs no sign-in and changes nothing. */
export const ask = <T>(url: string, body: object): Observable<T> =>
  requestData<T>('POST', url, { body, repeatable: true });

/** Whether a request worked. Without an answer nobody knows: that stays a failure. */
export const succeeds = (answer: Observable<unknown>): Observable<boolean> =>
  answer.pipe(
    map(() => true),
    catchError((failure) => (isUnanswered(failure) ? throwError(() => failure) : of(false))),
  );

interface SignedCall {
  query?: object;
  body?: object;
  /** False for a GET that changes something: such a request is sent only once. */
  repeatable?: boolean;
  /** Token and secret that sign the call; absent for those of the spot API. */
  token?: TradeTokenType;
}

/** Signed calls to the trading services. */
export function signed<T>(method: SignedMethod, url: string, call: SignedCall = {}): Observable<T> {
  const { query = {}, body, repeatable, token } = call;
  return acquireKeyResolver()
    .requestSigner.getSignRequestV2(method, withQuery(url, query), body && JSON.stringify(body), token, repeatable)
    .pipe(
      map((answer) => payload(answer, url) as T),
      method === 'GET' ? identity : tellLostOutcome(),
    );
}
