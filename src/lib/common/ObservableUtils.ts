import type { AxiosResponse } from 'axios';
import { map, type Observable } from 'rxjs';
import {
  AccessAndSpotAuthHeaderObservable,
  AccessAndTraderAuthHeaderObservable,
  AccessAuthHeaderObservable,
  SpotAuthHeaderObservable,
  unchanged,
  withHeaders,
} from './authHeaders';
import { getTradeDependencyInstance } from './dependency';
import { TradeHttpErrorCode } from './failure';
import { type Headers, type Method, type RequestOptions, request, requestAnswer, requestData } from './request';

type HeaderStream = (headers: Headers) => Observable<Headers>;

const access = (authorize: boolean, withPrefix: boolean) =>
  authorize
    ? withHeaders((headers) =>
        AccessAuthHeaderObservable(headers, withPrefix, TradeHttpErrorCode.tokenUnAuthorized, 'UnAuthorized'),
      )
    : unchanged;

const NO_CACHE = { 'Cache-Control': 'max-age=0', 'Content-Type': 'application/json;charset=UTF-8' };

/** A file of the configuration host, whatever it holds. */
export const getCDN = (url: string, headers?: Headers): Observable<unknown> =>
  requestAnswer('GET', url, { headers: { ...NO_CACHE, ...headers }, commonParams: false }).pipe(
    map((answer) => answer.data),
  );

/** Absent values are left out. */
export function withQuery(url: string, params: object): string {
  const query = Object.entries(params)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
    .join('&');
  if (!query) return url;
  return url + (url.includes('?') ? '&' : '?') + query;
}

const buildUrlWithCommonParams = (url: string, params: object = {}): string =>
  withQuery(url, { ...getTradeDependencyInstance().getRunTimeHost().commonParam, ...params });

/** The whole answer body, its envelope included. */
const checked =
  (method: Method) =>
  (url: string, options?: RequestOptions): Observable<unknown> =>
    request(method, url, options);

const reading =
  (withPrefix: boolean) =>
  <T = unknown>(url: string, params?: object, headers?: Headers, authorize = false): Observable<T> =>
    requestData<T>('GET', url, { params, headers, prepare: access(authorize, withPrefix) });

const posting =
  (withPrefix: boolean) =>
  <T = unknown>(url: string, body?: unknown, headers?: Headers, authorize = false): Observable<T> =>
    requestData<T>('POST', url, { body, headers, prepare: access(authorize, withPrefix) });

const readingWith =
  (stream: HeaderStream) =>
  <T = unknown>(url: string, params?: object, headers?: Headers): Observable<T> =>
    requestData<T>('GET', url, { params, headers, prepare: withHeaders(stream) });

const postingWith =
  (stream: HeaderStream) =>
  <T = unknown>(url: string, body?: unknown, headers?: Headers): Observable<T> =>
    requestData<T>('POST', url, { body, headers, prepare: withHeaders(stream) });

/**
 * Requests by position. They answer the envelope's `data`. `get` and `post` send the bare access token when asked to
 * authorise, the V2 forms a bearer: services accept one or the other.
 */
export const ObservableUtils = {
  createGetRequestObservable: checked('GET'),
  createPostRequestObservable: checked('POST'),
  createPutRequestObservable: checked('PUT'),
  createPatchRequestObservable: checked('PATCH'),
  createDeleteRequestObservable: checked('DELETE'),

  get: reading(false),
  getV2: reading(true),
  post: posting(false),
  postV2: posting(true),
  delete: <T = unknown>(url: string, params?: object, headers?: Headers, authorize = false): Observable<T> =>
    requestData<T>('DELETE', url, { params, headers, prepare: access(authorize, true) }),

  /** The whole HTTP answer, for callers that read its headers. */
  postThrowable: (url: string, body?: unknown, headers?: Headers, authorize = false): Observable<AxiosResponse> =>
    requestAnswer('POST', url, { body, headers, prepare: access(authorize, false) }),

  getWithTradeAuthV3: readingWith(SpotAuthHeaderObservable),
  getWithAccessAndSpotAuth: readingWith(AccessAndSpotAuthHeaderObservable),
  getWithAccessAndTraderAuth: readingWith(AccessAndTraderAuthHeaderObservable),
  postWithTradeAuthV3: postingWith(SpotAuthHeaderObservable),
  postWithAccessAndSpotAuth: postingWith(AccessAndSpotAuthHeaderObservable),
  deleteWithAccessAndSpotAuth: <T = unknown>(url: string, params?: object, headers?: Headers): Observable<T> =>
    requestData<T>('DELETE', url, { params, headers, prepare: withHeaders(AccessAndSpotAuthHeaderObservable) }),

  getCDN,
  buildUrlWithCommonParams,
};
