import { combineLatest, defer, map, type Observable, of } from 'rxjs';
import {
  AuthType,
  bearer,
  requireAccessToken,
  requireTradingToken,
  TOKEN_PARTS,
  type TokenPart,
  tokenOf,
} from './authHeaders';
import { type Hmac, hmacStream } from './crypto';
import type { TradingToken } from './dependency';
import { loadHttpClient } from './loadHttpClient';
import { getCDN } from './ObservableUtils';
import { type Headers, type Method, type Prepare, type RequestConfig, request, requestData } from './request';
import { now } from './serverTime';

/** Tokens for the Authorization header, or a function that writes the header for a service with a form of its own. */
type Tokens = AuthType | ((tokens: TradingToken) => string);

export interface NetworkCall {
  url: string;
  /** Query of a GET or DELETE, or body of a POST or PUT. */
  data?: object | string;
  headers?: Headers;
  authType?: Tokens;
  /** Whether the request gets Timestamp and Signature headers. */
  signature?: boolean;
  needBearer?: boolean;
  needCommonParams?: boolean;
  /** False answers the whole envelope instead of its `data`. */
  needProcessResp?: boolean;
  repeatable?: boolean;
}

/** The part of a URL that signatures cover: path and query, exactly as sent. */
export const signedPath = (url: string): string => url.replace(/^[a-z]+:\/\/[^/]*/i, '');

const POSITIONS: readonly TokenPart[] = ['access', 'spot', 'swap_rozarid', 'trader'];

/**
 * Writes the Authorization header. Combined tokens always have four positions: the services find each token by its
 * place.
 */
function authorization(tokens: Partial<TradingToken>, authType: Tokens): string {
  if (typeof authType === 'function') return authType(tokens as TradingToken);
  const parts = TOKEN_PARTS[authType];
  const [only] = parts;
  if (parts.length === 1 && only) return tokenOf(tokens, only);
  return POSITIONS.map((part) => (parts.includes(part) ? tokenOf(tokens, part) : '')).join('|');
}

function secretOf(tokens: TradingToken, authType: Tokens): string {
  const parts = typeof authType === 'function' ? [] : TOKEN_PARTS[authType];
  return parts.includes('trader') && !parts.includes('spot') ? (tokens.traderApiSecret ?? '') : tokens.apiSecret;
}

function sign(config: RequestConfig, hmac: Hmac, secret: string): Headers {
  const timestamp = String(now());
  const body = config.data === undefined ? '' : String(config.data);
  const text = `${config.method}${signedPath(config.url)}${body}${timestamp}`;
  return { Timestamp: timestamp, Signature: hmac(text, secret) };
}

function authorize({ authType = AuthType.None, needBearer = true, signature }: NetworkCall): Prepare | undefined {
  if (authType === AuthType.None && !signature) return undefined;
  const needsAccessOnly = authType === AuthType.Access && !signature;
  const held: Observable<Partial<TradingToken>> = defer(() =>
    needsAccessOnly ? requireAccessToken().pipe(map((awsToken) => ({ awsToken }))) : requireTradingToken(),
  );
  return (config) =>
    combineLatest([held, signature ? hmacStream : of(undefined)]).pipe(
      map(([tokens, hmac]) => {
        const headers = { ...config.headers };
        if (authType !== AuthType.None) headers.Authorization = bearer(authorization(tokens, authType), needBearer);
        if (hmac) Object.assign(headers, sign(config, hmac, secretOf(tokens as TradingToken, authType)));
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
      // The signed text must equal the sent one, so the body becomes text before the request is signed.
      ...(inQuery
        ? { params: data as object | undefined }
        : { body: typeof data === 'object' && isJson ? JSON.stringify(data) : data }),
      prepare: authorize(call),
    };
    return needProcessResp ? requestData<T>(method, url, options) : (request(method, url, options) as Observable<T>);
  };

/** HTTP requests for which the caller chooses the tokens, and whether they are signed. */
export const Network = {
  get: sender('GET'),
  post: sender('POST'),
  put: sender('PUT'),
  delete$: sender('DELETE'),
  getCDN: (url: string) => getCDN(url),
  setCommonHeader(name: string, value: string): void {
    void loadHttpClient().then((httpClient) => {
      httpClient.defaults.headers.common[name] = value;
    });
  },
};
