import { map, type Observable, of } from 'rxjs';
import { AuthType, bearer, requireTradingToken, TOKEN_PARTS, type TokenPart, tokenOf } from './authHeaders';
import { hmac } from './crypto';
import { getTradeDependencyInstance, type TradingToken } from './dependency';
import { httpClient } from './httpClient';
import { getCDN } from './ObservableUtils';
import { type Headers, type Method, type RequestConfig, request, requestData } from './request';
import { now } from './serverTime';

export interface NetworkCall {
  url: string;
  /** The query of a GET or DELETE, the body of a POST or PUT. */
  data?: object | string;
  headers?: Headers;
  /** The tokens of the Authorization header. A service with a form of its own has it written by a function. */
  authType?: AuthType | ((tokens: TradingToken) => string);
  /** Adds the Timestamp and Signature headers. */
  signature?: boolean;
  needBearer?: boolean;
  needCommonParams?: boolean;
  /** Off: the whole envelope is delivered. */
  needProcessResp?: boolean;
  repeatable?: boolean;
}

/** The part of a URL that signatures cover: path and query as they go over the wire. */
export const signedPath = (url: string): string => url.replace(/^[a-z]+:\/\/[^/]*/i, '');

const POSITIONS: readonly TokenPart[] = ['access', 'spot', 'swap_rozarid', 'trader'];

/** Combined tokens always have four positions here; the services find each by its place. */
function authorization(tokens: Partial<TradingToken>, authType: NonNullable<NetworkCall['authType']>): string {
  if (typeof authType === 'function') return authType(tokens as TradingToken);
  const parts = TOKEN_PARTS[authType];
  const [only] = parts;
  if (parts.length === 1 && only) return tokenOf(tokens, only);
  return POSITIONS.map((part) => (parts.includes(part) ? tokenOf(tokens, part) : '')).join('|');
}

function secretOf(tokens: TradingToken, authType: NonNullable<NetworkCall['authType']>): string {
  const parts = typeof authType === 'function' ? [] : TOKEN_PARTS[authType];
  return parts.includes('trader') && !parts.includes('spot') ? (tokens.traderApiSecret ?? '') : tokens.apiSecret;
}

function tokensFor({ authType = AuthType.None, signature }: NetworkCall): Observable<Partial<TradingToken>> {
  if (signature) return requireTradingToken();
  if (authType === AuthType.None) return of({});
  if (authType === AuthType.Access) {
    return getTradeDependencyInstance()
      .getAccessToken()
      .pipe(map((awsToken) => ({ awsToken })));
  }
  return requireTradingToken();
}

function sign(config: RequestConfig, secret: string): Headers {
  const timestamp = String(now());
  const body = config.data === undefined ? '' : String(config.data);
  const text = `${config.method}${signedPath(config.url)}${body}${timestamp}`;
  return { Timestamp: timestamp, Signature: hmac(text, secret) };
}

function prepare(call: NetworkCall) {
  const { authType = AuthType.None, needBearer = true, signature } = call;
  return (config: RequestConfig): Observable<RequestConfig> =>
    tokensFor(call).pipe(
      map((tokens) => {
        const headers = { ...config.headers };
        if (authType !== AuthType.None) headers.Authorization = bearer(authorization(tokens, authType), needBearer);
        if (signature) Object.assign(headers, sign(config, secretOf(tokens as TradingToken, authType)));
        return { ...config, headers };
      }),
    );
}

const sender =
  (method: Method) =>
  <T = unknown>(call: NetworkCall): Observable<T> => {
    const { url, data, headers, needCommonParams, needProcessResp = true, repeatable } = call;
    const inQuery = method === 'GET' || method === 'DELETE';
    const isJson = (headers?.['Content-Type'] ?? 'application/json') === 'application/json';
    const options = {
      headers,
      commonParams: needCommonParams,
      repeatable,
      // What is signed must be what is sent, so the body becomes a text before either.
      ...(inQuery
        ? { params: data as object | undefined }
        : { body: typeof data === 'object' && isJson ? JSON.stringify(data) : data }),
      prepare: prepare(call),
    };
    return needProcessResp ? requestData<T>(method, url, options) : (request(method, url, options) as Observable<T>);
  };

/** Requests that name the tokens they carry and can be signed. */
export const Network = {
  get: sender('GET'),
  post: sender('POST'),
  put: sender('PUT'),
  delete$: sender('DELETE'),
  getCDN: (url: string) => getCDN(url),
  setCommonHeader(name: string, value: string): void {
    httpClient.defaults.headers.common[name] = value;
  },
};
