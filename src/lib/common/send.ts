import type { AxiosInstance, AxiosRequestConfig, AxiosResponse } from 'axios';
import { type MonoTypeOperatorFunction, Observable, of, retry, switchMap, throwError, timer } from 'rxjs';
import { getTradeDependencyInstance } from './dependency';
import { TIME_OUT } from './failure';
import { httpClientStream, isRepeatable } from './loadHttpClient';

export type Headers = Record<string, string>;
export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
/** A request as it goes out: the URL holds the whole query. */
export type RequestConfig = AxiosRequestConfig & { url: string; headers: Headers };
/** Writes tokens and signature into a request, anew for each sending. */
export type Prepare = (config: RequestConfig) => Observable<RequestConfig>;

export interface RequestOptions {
  headers?: Headers | null;
  params?: object;
  body?: unknown;
  /** Adds the common query parameters, unless the URL holds them already. On by default. */
  commonParams?: boolean;
  /** True for a POST that changes nothing, or does the same when it is sent twice; false for a GET that doesn't. */
  repeatable?: boolean;
  prepare?: Prepare;
}

const TIME_OUT_RESENDS = 3;
const TIME_OUT_WAIT = 300;

const hasCommonParams = (url: string): boolean => /\?.*client_id=/.test(url);

/** Phones and browsers write an apostrophe in a query as "%27" when they send it, and what is signed must be what is sent. */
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

/** Leaving the stream ends a read; a change that is under way is left to finish. */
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
 * Sends a request for each subscriber. What may be repeated is asked again after a time-out. Calls go through `request`,
 * which knows more: only what renews tokens and measures the time stands on this.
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
