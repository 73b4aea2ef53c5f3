import type { AxiosInstance, AxiosRequestConfig, AxiosResponse } from 'axios';
import { type MonoTypeOperatorFunction, Observable, of, retry, switchMap, throwError, timer } from 'rxjs';
import { getTradeDependencyInstance } from './dependency';
import { TIME_OUT } from './failure';
import { httpClientStream, isRepeatable } from './loadHttpClient';

export type Headers = Record<string, string>;
export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
/** A complete request. Its URL holds the whole query. */
export type RequestConfig = AxiosRequestConfig & { url: string; headers: Headers };
/** Adds tokens and signature to a request, anew each time it is sent. */
export type Prepare = (config: RequestConfig) => Observable<RequestConfig>;

export interface RequestOptions {
  headers?: Headers | null;
  params?: object;
  body?: unknown;
  /** Whether the common query parameters are added, unless the URL has them already. On by default. */
  commonParams?: boolean;
  /**
   * Whether the request is safe to send twice: true for a POST that only reads, or has the same result twice; false for
   * a GET that changes something.
   */
  repeatable?: boolean;
  prepare?: Prepare;
}

const TIME_OUT_RESENDS = 3;
const TIME_OUT_WAIT = 300;

const hasCommonParams = (url: string): boolean => /\?.*client_id=/.test(url);

/**
 * The URL as phones and browsers send it, with "%27" for an apostrophe in the query: the signed text must equal the
 * sent one.
 */
export const asSent = (url: string): string => url.replace(/\?.*/, (query) => query.replaceAll("'", '%27'));

function createRequestConfig(
  httpClient: AxiosInstance,
  method: Method,
  url: string,
  options: RequestOptions,
): RequestConfig {
  const { commonParams = true, params, body, repeatable } = options;
  const common = commonParams && !hasCommonParams(url) && getTradeDependencyInstance().getRunTimeHost().commonParam;
  return {
    method,
    url: asSent(httpClient.getUri({ url, params: common ? { ...common, ...params } : params })),
    headers: { 'Content-Type': 'application/json', ...options.headers },
    ...(body === undefined ? {} : { data: body }),
    ...(repeatable === undefined ? {} : { repeatable }),
  };
}

/** Sends a request once. Unsubscribing stops a read; a change that is under way is left to finish. */
function exchange(httpClient: AxiosInstance, config: RequestConfig): Observable<AxiosResponse<unknown>> {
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

/**
 * Sends a request for each subscriber. A request that is safe to repeat is repeated after a time-out. Calls to services
 * go through `request`, which also handles refused tokens; only the code that renews tokens, measures the time or looks
 * for a connection uses `send`.
 */
export function send(method: Method, url: string, options: RequestOptions = {}): Observable<AxiosResponse<unknown>> {
  const { prepare = (config: RequestConfig) => of(config) } = options;
  const answer = httpClientStream.pipe(
    switchMap((httpClient) =>
      prepare(createRequestConfig(httpClient, method, url, options)).pipe(
        switchMap((config) => exchange(httpClient, config)),
      ),
    ),
  );
  return isRepeatable({ method, repeatable: options.repeatable }) ? answer.pipe(askAgainAfterTimeOut()) : answer;
}
