import type { AxiosRequestConfig, AxiosResponse } from 'axios';
import {
  catchError,
  defer,
  type MonoTypeOperatorFunction,
  map,
  Observable,
  of,
  ReplaySubject,
  retry,
  share,
  switchMap,
  throwError,
  timer,
} from 'rxjs';
import { getTradeDependencyInstance } from './dependency';
import { ErrorGenerate, TIME_OUT, UNREADABLE_ANSWER } from './failure';
import { httpClient, isRepeatable } from './httpClient';
import { isRecord } from './isRecord';

export type Headers = Record<string, string>;
export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
export type RequestConfig = AxiosRequestConfig & { url: string; headers: Headers };

export interface RequestOptions {
  headers?: Headers | null;
  params?: object;
  body?: unknown;
  /** Adds the common query parameters, unless the URL holds them already. On by default. */
  commonParams?: boolean;
  /** For a POST that changes nothing, or does the same when it is sent twice. */
  repeatable?: boolean;
  /** Asks again after a time-out; never done for what isn't repeatable. */
  resendTimeOuts?: boolean;
  /** Last touch before sending: tokens, signatures. */
  prepare?: (config: RequestConfig) => Observable<RequestConfig>;
}

const TIME_OUT_RESENDS = 3;
const TIME_OUT_WAIT = 300;

const hasCommonParams = (url: string): boolean => /\?.*client_id=/.test(url);

function createRequestConfig(method: Method, url: string, options: RequestOptions): RequestConfig {
  const { commonParams = true, params, body, repeatable } = options;
  const common = commonParams && !hasCommonParams(url) && getTradeDependencyInstance().getRunTimeHost().commonParam;
  return {
    method,
    url,
    headers: { 'Content-Type': 'application/json', ...options.headers },
    params: common ? { ...common, ...params } : params,
    ...(body === undefined ? {} : { data: body }),
    ...(repeatable ? { repeatable } : {}),
  };
}

/** Leaving the stream ends a read; a change that is under way is left to finish. */
function send(config: RequestConfig): Observable<AxiosResponse<unknown>> {
  return new Observable((subscriber) => {
    const abort = new AbortController();
    httpClient.request({ ...config, signal: isRepeatable(config) ? abort.signal : undefined }).then(
      (answer) => {
        subscriber.next(answer);
        subscriber.complete();
      },
      (error) => subscriber.error(error),
    );
    return () => abort.abort();
  });
}

const askAgainAfterTimeOut = <T>(): MonoTypeOperatorFunction<T> =>
  retry({
    count: TIME_OUT_RESENDS,
    delay: (error) => (error.code === TIME_OUT ? timer(TIME_OUT_WAIT) : throwError(() => error)),
  });

/** One run for all subscribers, now and later: whoever subscribes again hears the outcome and changes nothing twice. */
const once = <T>(): MonoTypeOperatorFunction<T> =>
  share({
    connector: () => new ReplaySubject<T>(1),
    resetOnComplete: false,
    resetOnError: false,
    resetOnRefCountZero: false,
  });

/**
 * The answer of one request. Nothing is sent before the first subscription. A read is sent for each subscriber, a
 * change once in the stream's life.
 */
export function requestAnswer(
  method: Method,
  url: string,
  options: RequestOptions = {},
): Observable<AxiosResponse<unknown>> {
  const repeatable = method === 'GET' || options.repeatable === true;
  const answer = defer(() => {
    const config = createRequestConfig(method, url, options);
    return options.prepare?.(config) ?? of(config);
  }).pipe(
    switchMap((config) =>
      repeatable && options.resendTimeOuts ? send(config).pipe(askAgainAfterTimeOut()) : send(config),
    ),
    catchError((error) => throwError(() => ErrorGenerate.formatterError(error))),
  );
  return repeatable ? answer : answer.pipe(once());
}

/** The answer body; one with a non-zero code is a failure. */
export function request(method: Method, url: string, options?: RequestOptions): Observable<unknown> {
  return requestAnswer(method, url, options).pipe(map(({ data }) => accepted(data, url)));
}

/** The `data` of the answer's envelope, or the whole body of a plain file. */
export function requestData<T = unknown>(method: Method, url: string, options?: RequestOptions): Observable<T> {
  return request(method, url, options).pipe(map((body) => payload(body, url) as T));
}

function accepted(body: unknown, url: string): unknown {
  if (isRecord(body) && 'code' in body && body.code !== 0) throw ErrorGenerate.envelopeError(body, url);
  return body;
}

export function payload(body: unknown, url: string): unknown {
  if (!body) {
    const text = JSON.stringify(body) ?? String(body);
    throw ErrorGenerate.generateError(UNREADABLE_ANSWER, `formatter code message error: \n${text}`, { url });
  }
  if (!isRecord(body)) throw ErrorGenerate.generateError(UNREADABLE_ANSWER, 'The answer is no record', { url });
  if ('code' in body) return accepted(body, url) && body.data;
  if ('status' in body) {
    if (body.status !== 0) throw ErrorGenerate.envelopeError(body, url);
    return body.data;
  }
  return body.data || body;
}
