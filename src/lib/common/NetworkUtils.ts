/*
 * Builds request functions by fixing an HTTP method and a choice of tokens up front, so that a
 * caller passes one record. The record becomes request options, and a header stream, where there
 * is one, goes along as their `prepare` step. One family adds the access token when the caller
 * asks for it; the other has its tokens fixed in the table below.
 */
import type { AxiosResponse } from 'axios';
import type { Observable } from 'rxjs';
import {
  AccessAndSpotAuthHeaderObservable,
  AccessAndTraderAuthHeaderObservable,
  AccessAuthHeaderObservable,
  FullTokenAuthHeaderObservable,
  SpotAuthHeaderObservable,
  withHeaders,
} from './authHeaders';
import { getCDN } from './ObservableUtils';
import { type Headers, type Method, requestAnswer, requestData } from './request';

export interface NetworkRequest {
  url: string;
  headers?: Headers;
  /** Query of a GET or DELETE, or body of a POST. */
  data?: object;
  /**
   * Read by the access-token functions and `postThrowable`; the functions with `Auth` in their
   * names attach their tokens without it.
   */
  authorize?: boolean;
  /**
   * Has an effect only together with `authorize`. An explicit false wins over a default of true,
   * since `??` replaces just null and undefined.
   */
  withBearer?: boolean;
}

type HeaderStream = (headers: Headers) => Observable<Headers>;

/**
 * Only POST puts `data` in the body: a PUT or PATCH built with this would send it as the query.
 */
const options = (method: Method, { headers, data }: NetworkRequest, stream?: HeaderStream) => ({
  headers,
  ...(method === 'POST' ? { body: data } : { params: data }),
  prepare: stream && withHeaders(stream),
});

const access = ({ authorize, withBearer }: NetworkRequest, bearerByDefault: boolean): HeaderStream | undefined =>
  authorize ? (headers) => AccessAuthHeaderObservable(headers, withBearer ?? bearerByDefault) : undefined;

const withAccess =
  (method: Method, bearerByDefault: boolean) =>
  <T = unknown>(call: NetworkRequest): Observable<T> =>
    requestData<T>(method, call.url, options(method, call, access(call, bearerByDefault)));

const withTokens =
  (method: Method, stream: HeaderStream) =>
  <T = unknown>(call: NetworkRequest): Observable<T> =>
    requestData<T>(method, call.url, options(method, call, stream));

/** HTTP requests that take one record of options and answer the `data` of the envelope. */
export const NetworkUtils = {
  get: withAccess('GET', false),
  getV2: withAccess('GET', true),
  post: withAccess('POST', false),
  postV2: withAccess('POST', true),
  delete: withAccess('DELETE', true),
  // Goes through `requestAnswer`, so the caller gets the whole HTTP response instead of `data`.
  postThrowable: (call: NetworkRequest): Observable<AxiosResponse> =>
    requestAnswer('POST', call.url, options('POST', call, access(call, false))),

  getWithTradeAuth: withTokens('GET', SpotAuthHeaderObservable),
  getWithAccessAndSpotAuth: withTokens('GET', AccessAndSpotAuthHeaderObservable),
  getWithAccessAndFuturesAuth: withTokens('GET', AccessAndTraderAuthHeaderObservable),
  getWithFullTokenAuth: withTokens('GET', FullTokenAuthHeaderObservable),
  postWithTradeAuth: withTokens('POST', SpotAuthHeaderObservable),
  postWithAccessAndSpotAuth: withTokens('POST', AccessAndSpotAuthHeaderObservable),
  deleteWithAccessAndSpotAuth: withTokens('DELETE', AccessAndSpotAuthHeaderObservable),

  getCDN: ({ url, headers }: NetworkRequest) => getCDN(url, headers),
};
