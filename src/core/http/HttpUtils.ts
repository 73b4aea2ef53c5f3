import type { AxiosRequestConfig, AxiosRequestHeaders } from 'axios';
import { map, type Observable } from 'rxjs';
import { AccessAuthHeaderObservable, withHeaders } from '@/lib/common/authHeaders';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { loadHttpClient } from '@/lib/common/loadHttpClient';
import { type Headers, type Method, requestAnswer, requestData } from '@/lib/common/request';

export interface HttpConfig {
  headers?: Headers;
  params?: object;
}

const options = (config: HttpConfig | undefined, authorize: boolean, withBearer: boolean, body?: unknown) => ({
  ...config,
  body,
  prepare: authorize ? withHeaders((headers) => AccessAuthHeaderObservable(headers, withBearer)) : undefined,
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

const LONGEST_UPLOAD = 120_000;

/**
 * Keeps a body as it is. Without this, the HTTP client would add a content type of its own where the caller gives none.
 */
function leaveAsItIs(body: unknown, headers: AxiosRequestHeaders): unknown {
  headers.set('Content-Type', false, false);
  return body;
}

/** Sends bytes unchanged, without a token. */
export async function upload(request: AxiosRequestConfig): Promise<void> {
  try {
    const httpClient = await loadHttpClient();
    await httpClient.request({ ...request, timeout: LONGEST_UPLOAD, transformRequest: leaveAsItIs });
  } catch (error) {
    throw ErrorGenerate.formatterError(error);
  }
}

/**
 * Simple requests of screens and slices. Names with `V2` send the token as a bearer. Names with `Data` answer the
 * `data` of the service's reply, the others the whole body, also when the service refuses.
 */
export const HttpUtils = {
  /** Reads a file of the configuration host, past every cache. */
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
  /** Uploads a file from the device unchanged. No token is sent: the address itself gives the permission. */
  async putData(url: string, file: string, headers: Headers = {}): Promise<void> {
    const { putFile } = await import('@/platform/storedFile');
    const status = await putFile(file, url, headers).catch((error: Error) => {
      throw ErrorGenerate.generateError(NO_ANSWER, error.message, { url });
    });
    if (status < 200 || status >= 300) throw ErrorGenerate.generateError(status, `Status ${status}`, { url });
  },
};
