import type { AxiosResponse } from 'axios';
import {
  catchError,
  defer,
  type MonoTypeOperatorFunction,
  map,
  type Observable,
  of,
  ReplaySubject,
  share,
  switchMap,
  tap,
  throwError,
  timer,
} from 'rxjs';
import { withPresentTokens } from './authHeaders';
import { isCutOff } from './cutOff';
import { accepted, payload } from './envelope';
import { ErrorGenerate, NOT_SENT } from './failure';
import { isRepeatable } from './loadHttpClient';
import { onlyDuring } from './onlyDuring';
import { withGoodTokens } from './refusedTokens';
import { type Method, type RequestConfig, type RequestOptions, send } from './send';
import { signInNumber } from './signIn';

export type { Headers, Method, Prepare, RequestConfig, RequestOptions } from './send';

/** A failure that needs no network would come again at once: without a pause, `retry()` on it would freeze the app. */
const PAUSE = 100;
const failAfterPause = <T>(): MonoTypeOperatorFunction<T> =>
  catchError((error) => timer(PAUSE).pipe(switchMap(() => throwError(() => error))));

/**
 * Sends a change unless the device knows that it has no connection: then it fails unsent, and can be sent again as it
 * is. After one that went out into nothing people would have to look for its outcome.
 */
export const unlessOffline = <T>(sending: Observable<T>): Observable<T> =>
  isCutOff().pipe(
    switchMap((isNotSent) =>
      isNotSent
        ? throwError(() => ErrorGenerate.generateError(NOT_SENT, 'Network request failed')).pipe(failAfterPause())
        : sending,
    ),
  );

/** One run for all subscribers, now and later: for what is sent once. */
export const once = <T>(): MonoTypeOperatorFunction<T> =>
  share({
    connector: () => new ReplaySubject<T>(1),
    resetOnComplete: false,
    resetOnError: false,
    resetOnRefCountZero: false,
  });

/**
 * The answer of one request. Nothing is sent before the first subscription. A read is sent for each subscriber. A change
 * is sent once in the stream's life, since no failure tells for sure that it didn't arrive: whoever subscribes later
 * hears the outcome. What failed before it was sent, as for want of a token, can be tried again.
 *
 * What needs tokens belongs to the sign-in under which it began: it never goes out with those of the next user.
 */
export function requestAnswer(
  method: Method,
  url: string,
  options: RequestOptions = {},
): Observable<AxiosResponse<unknown>> {
  const authorize = options.prepare ?? (options.headers?.Authorization ? withPresentTokens : undefined);
  let wasSent = false;
  const answerFor = (signIn: number) => {
    const prepare = (config: RequestConfig) =>
      (authorize ? authorize(config).pipe(onlyDuring(signIn)) : of(config)).pipe(
        failAfterPause(),
        map((prepared) => {
          wasSent = true;
          return { ...prepared, signIn };
        }),
      );
    const attempt = send(method, url, { ...options, prepare });
    return (authorize ? withGoodTokens(attempt) : attempt).pipe(
      catchError((error) => throwError(() => ErrorGenerate.formatterError(error))),
    );
  };
  if (isRepeatable({ method, repeatable: options.repeatable })) return defer(() => answerFor(signInNumber()));

  let signIn: number | undefined;
  let run: Observable<AxiosResponse<unknown>> | undefined;
  return defer(() => {
    if (run && wasSent) return run.pipe(failAfterPause());
    signIn ??= signInNumber();
    run ??= unlessOffline(answerFor(signIn)).pipe(tap({ error: () => !wasSent && (run = undefined) }), once());
    return run;
  });
}

/** The answer body; one with a non-zero code is a failure. */
export function request(method: Method, url: string, options?: RequestOptions): Observable<unknown> {
  return requestAnswer(method, url, options).pipe(map(({ data }) => accepted(data, url)));
}

/** The `data` of the answer's envelope, or the whole body of a plain file. */
export function requestData<T = unknown>(method: Method, url: string, options?: RequestOptions): Observable<T> {
  return request(method, url, options).pipe(map((body) => payload(body, url) as T));
}
