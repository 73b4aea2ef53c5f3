import { map, type Observable } from 'rxjs';
import { bearer, withHeaders } from '@/lib/common/authHeaders';
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import { type Headers, type Method, requestAnswer, requestData } from '@/lib/common/request';

export interface HttpConfig {
  headers?: Headers;
  params?: object;
}

const authorised = (withBearer: boolean) =>
  withHeaders((headers) =>
    getTradeDependencyInstance()
      .getAccessToken()
      .pipe(map((token) => ({ ...headers, Authorization: bearer(token, withBearer) }))),
  );

const options = (config: HttpConfig | undefined, authorize: boolean, withBearer: boolean, body?: unknown) => ({
  ...config,
  body,
  ...(authorize ? { prepare: authorised(withBearer) } : {}),
});

const body =
  (method: Method, withBearer: boolean) =>
  (url: string, config?: HttpConfig, authorize = false, data?: unknown): Observable<unknown> =>
    requestAnswer(method, url, options(config, authorize, withBearer, data)).pipe(map((answer) => answer.data));

const reading =
  (withBearer: boolean, always = false) =>
  <T = unknown>(url: string, config?: HttpConfig, authorize = always): Observable<T> =>
    requestData<T>('GET', url, options(config, authorize, withBearer));

const posting =
  (withBearer: boolean, always = false) =>
  <T = unknown>(url: string, data: unknown, config?: HttpConfig, authorize = always): Observable<T> =>
    requestData<T>('POST', url, options(config, authorize, withBearer, data));

/**
 * Simple requests of screens and slices. The V2 forms send the token as a bearer; `...Data` answers the envelope's data,
 * the others the whole body, also that of a refusal.
 */
export const HttpUtils = {
  /** A file of the configuration host, past every cache. */
  CDNGet: (url: string): Observable<unknown> => HttpUtils.get(url, { headers: { 'Cache-Control': 'max-age=0' } }),
  get: body('GET', false),
  getV2: body('GET', true),
  post: (url: string, data: unknown, config?: HttpConfig, authorize?: boolean) =>
    body('POST', false)(url, config, authorize, data),
  postV2: (url: string, data: unknown, config?: HttpConfig, authorize?: boolean) =>
    body('POST', true)(url, config, authorize, data),
  getData: reading(false),
  getDataV2: reading(true),
  getAuthorizedData: reading(false, true),
  getAuthorizedDataV2: reading(true, true),
  postData: posting(false),
  postDataV2: posting(true),
  postAuthorizedData: posting(false, true),
  postAuthorizedDataV2: posting(true, true),
  /** Uploads a file's bytes as they are. */
  putData: (url: string, data: unknown): Observable<void> =>
    requestAnswer('PUT', url, { body: data, commonParams: false }).pipe(map(() => undefined)),
};
