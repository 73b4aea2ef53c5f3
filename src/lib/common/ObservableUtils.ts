import type { AxiosResponse } from 'axios';
import { map, type Observable } from 'rxjs';
import {
  AccessAndSpotAuthHeaderObservable,
  AccessAndTraderAuthHeaderObservable,
  AccessAuthHeaderObservable,
  SpotAuthHeaderObservable,
  withHeaders,
} from './authHeaders';
import { type ApiKeyRecord, getTradeDependencyInstance } from './dependency';
import { ErrorGenerate, isRequestFailure, TradeHttpErrorCode, UNREADABLE_ANSWER } from './failure';
import { isRecord } from './isRecord';
import { type Headers, type Method, type RequestOptions, request, requestAnswer, requestData } from './request';
import { asSent } from './send';

/** The user's key, which many callers pass. It isn't sent: the tokens already tell the services whose request it is. */
type KeyInfo = Partial<ApiKeyRecord> | undefined;

const NO_CACHE = { 'Cache-Control': 'max-age=0', 'Content-Type': 'application/json;charset=UTF-8' };

/** Reads a file from the configuration host, without checking its content. */
export const getCDN = (url: string, headers?: Headers): Observable<unknown> =>
  requestAnswer('GET', url, { headers: { ...NO_CACHE, ...headers }, commonParams: false }).pipe(
    map((answer) => answer.data),
  );

/** Adds parameters to a URL. Absent values are left out. */
export function withQuery(url: string, params: object): string {
  const query = Object.entries(params)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
    .join('&');
  if (!query) return url;
  return asSent(url + (url.includes('?') ? '&' : '?') + query);
}

const buildUrlWithCommonParams = (url: string, params: object = {}): string =>
  withQuery(url, { ...getTradeDependencyInstance().getRunTimeHost().commonParam, ...params });

/** Converts the whole body of an answer, with its envelope. */
type Transform<Body, T> = (body: Body) => T;

function transformed<Body, T>(
  method: Method,
  url: string,
  options: RequestOptions,
  transform: Transform<Body, T> = (body) => body as unknown as T,
): Observable<T> {
  return request(method, url, options).pipe(
    map((body) => {
      const unreadable = (words: string) => ErrorGenerate.generateError(UNREADABLE_ANSWER, words, { url });
      if (!isRecord(body)) throw unreadable('The answer is no record');
      try {
        return transform(body as Body);
      } catch (error) {
        // The service has done its work, so a failure of `transform` must not look like a refusal.
        throw isRequestFailure(error) ? error : unreadable(String(error));
      }
    }),
  );
}

const plain =
  (method: Method) =>
  <Body = unknown, T = Body>(url: string, headers?: Headers, transform?: Transform<Body, T>): Observable<T> =>
    transformed(method, url, { headers }, transform);

const withParams =
  (method: Method) =>
  <Body = unknown, T = Body>(
    url: string,
    headers?: Headers,
    params?: object,
    transform?: Transform<Body, T>,
  ): Observable<T> =>
    transformed(method, url, { headers, params }, transform);

const withBody =
  (method: Method) =>
  <Body = unknown, T = Body>(
    url: string,
    headers?: Headers,
    body?: unknown,
    transform?: Transform<Body, T>,
  ): Observable<T> =>
    transformed(method, url, { headers, body }, transform);

const access = (authorize: boolean, withBearer: boolean) =>
  authorize
    ? withHeaders((headers) =>
        AccessAuthHeaderObservable(headers, withBearer, TradeHttpErrorCode.tokenUnAuthorized, 'UnAuthorized'),
      )
    : undefined;

const reading =
  (method: 'GET' | 'DELETE', withBearer: boolean) =>
  <T = unknown>(url: string, params?: object, headers?: Headers, authorize = false): Observable<T> =>
    requestData<T>(method, url, { params, headers, prepare: access(authorize, withBearer) });

const sending =
  (method: 'POST' | 'PATCH', withBearer: boolean) =>
  <T = unknown>(url: string, body?: unknown, headers?: Headers, authorize = false): Observable<T> =>
    requestData<T>(method, url, { body, headers, prepare: access(authorize, withBearer) });

const spot = withHeaders(SpotAuthHeaderObservable);
const accessAndSpot = withHeaders(AccessAndSpotAuthHeaderObservable);
const accessAndTrader = withHeaders(AccessAndTraderAuthHeaderObservable);

/**
 * HTTP requests with separate arguments. The `create...` functions send the given headers and answer the whole body,
 * converted by `transform`; the others answer the `data` of the envelope. With `authorize`, `get` and `post` send the
 * access token alone, the V2 forms with "Bearer": each service accepts one of the two.
 */
export const ObservableUtils = {
  createPostRequestObservable: withBody('POST'),
  createPutRequestObservable: withBody('PUT'),
  createPatchRequestObservable: withBody('PATCH'),
  createGetRequestObservable: plain('GET'),
  createGetRequestObservableV2: withParams('GET'),
  createDeleteRequestObservable: plain('DELETE'),
  createDeleteRequestObservableV2: withParams('DELETE'),

  get: reading('GET', false),
  getV2: reading('GET', true),
  post: sending('POST', false),
  postV2: sending('POST', true),
  patchV2: sending('PATCH', true),
  delete: reading('DELETE', true),

  /** Answers the whole HTTP response, for callers that read its headers. */
  postThrowable: (url: string, body?: unknown, headers?: Headers, authorize = false): Observable<AxiosResponse> =>
    requestAnswer('POST', url, { body, headers, prepare: access(authorize, false) }),

  getWithTradeAuthV3: <T = unknown>(url: string, _key?: KeyInfo, params?: object, headers?: Headers) =>
    requestData<T>('GET', url, { params, headers, prepare: spot }),
  getWithAccessAndSpotAuth: <T = unknown>(url: string, _key?: KeyInfo, params?: object, headers?: Headers) =>
    requestData<T>('GET', url, { params, headers, prepare: accessAndSpot }),
  getWithAccessAndTraderAuth: <T = unknown>(url: string, params?: object, headers?: Headers) =>
    requestData<T>('GET', url, { params, headers, prepare: accessAndTrader }),
  postWithTradeAuthV3: <T = unknown>(url: string, _key: KeyInfo, body: unknown, headers?: Headers) =>
    requestData<T>('POST', url, { body, headers, prepare: spot }),
  postWithAccessAndSpotAuth: <T = unknown>(url: string, _key: KeyInfo, body: unknown, headers?: Headers) =>
    requestData<T>('POST', url, { body, headers, prepare: accessAndSpot }),
  deleteWithAccessAndSpotAuth: <T = unknown>(url: string, _key?: KeyInfo, params?: object, headers?: Headers) =>
    requestData<T>('DELETE', url, { params, headers, prepare: accessAndSpot }),

  getCDN,
  buildUrlWithCommonParams,
  _buildUrlWithParam: buildUrlWithCommonParams,
};
