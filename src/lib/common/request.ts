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
import { ErrorGenerate, isOutcomeUnknown, NOT_SENT } from './failure';
import { isRepeatable } from './loadHttpClient';
import { onlyDuring } from './onlyDuring';
import { withGoodTokens } from './refusedTokens';
import { type Method, type RequestConfig, type RequestOptions, send } from './send';
import { signInNumber } from './signIn';

export type { Headers, Method, Prepare, RequestConfig, RequestOptions } from './send';

/**
 * Pause before a failure that happens without a network, in milliseconds: `retry()` would otherwise repeat it at once,
 * and freeze the app.
 */
const PAUSE = 100;
const failAfterPause = <T>(): MonoTypeOperatorFunction<T> =>
  catchError((error) => timer(PAUSE).pipe(switchMap(() => throwError(() => error))));

const notSent = () => ErrorGenerate.generateError(NOT_SENT, 'Network request failed');

/**
 * Sends a change unless the device has no connection: then it fails unsent, and the same change can be sent later. Sent
 * without a connection, the change would have an unknown outcome, which the user would have to look for.
 */
export const unlessOffline = <T>(sending: Observable<T>): Observable<T> =>
  isCutOff().pipe(switchMap((isNotSent) => (isNotSent ? throwError(notSent).pipe(failAfterPause()) : sending)));

/** Runs a stream once for all subscribers, also later ones: for requests that may only be sent once. */
export const once = <T>(): MonoTypeOperatorFunction<T> =>
  share({
    connector: () => new ReplaySubject<T>(1),
    resetOnComplete: false,
    resetOnError: false,
    resetOnRefCountZero: false,
  });

/**
 * Sends a request and answers the HTTP response. Nothing is sent before the first subscription. A read is sent for each
 * subscriber. A change is sent once in the stream's life, since no failure proves that it didn't arrive: later
 * subscribers get the same outcome. If the change failed before it was sent, such as for a missing token, a new
 * subscription tries again.
 *
 * A request with tokens belongs to the sign-in under which it began: it is never sent with the next user's tokens.
 */
export function requestAnswer(
  method: Method,
  url: string,
  options: RequestOptions = {},
): Observable<AxiosResponse<unknown>> {
  const authorize = options.prepare ?? (options.headers?.Authorization ? withPresentTokens : undefined);
  const isRead = isRepeatable({ method, repeatable: options.repeatable });
  let wasSent = false;
  const answerFor = (signIn: number) => {
    const prepare = (config: RequestConfig) =>
      (authorize ? authorize(config).pipe(onlyDuring(signIn)) : of(config)).pipe(
        // If the renewal of a token gets no answer, that says nothing about the change: it never left the device.
        catchError((error) => throwError(() => (!isRead && isOutcomeUnknown(error) ? notSent() : error))),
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
  if (isRead) return defer(() => answerFor(signInNumber()));

  let signIn: number | undefined;
  let run: Observable<AxiosResponse<unknown>> | undefined;
  return defer(() => {
    if (run && wasSent) return run.pipe(failAfterPause());
    signIn ??= signInNumber();
    run ??= unlessOffline(answerFor(signIn)).pipe(tap({ error: () => !wasSent && (run = undefined) }), once());
    return run;
  });
}

/** Sends a request and answers the body. A body with a code other than 0 is a failure. */
export function request(method: Method, url: string, options?: RequestOptions): Observable<unknown> {
  return requestAnswer(method, url, options).pipe(map(({ data }) => accepted(data, url)));
}

/** Sends a request and answers the `data` of the envelope, or the whole body of a plain file. */
export function requestData<T = unknown>(method: Method, url: string, options?: RequestOptions): Observable<T> {
  return request(method, url, options).pipe(map((body) => payload(body, url) as T));
}
