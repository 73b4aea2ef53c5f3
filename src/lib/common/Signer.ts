/*
 * Signs requests with an HMAC over the method, the address, the body and a timestamp, keyed with a
 * secret that comes with the user's trading tokens. Both sending methods hand `send` a function
 * that makes the headers, and `send` runs it while the request is being prepared, on the URL found
 * in its config. `getTradeParams` yields the same kind of signature without sending anything. One
 * lazily created resolver shares the signer and its token manager with all callers of
 * `acquireKeyResolver`.
 */
import { combineLatest, defer, map, type Observable, throwError } from 'rxjs';
import { bearer } from './authHeaders';
import { hmacStream } from './crypto';
import { getTradeDependencyInstance, type TradingToken } from './dependency';
import { ErrorGenerate } from './failure';
import { signedPath } from './Network';
import { ObservableUtils } from './ObservableUtils';
import { type Headers, request } from './request';
import { now } from './serverTime';
import { type ClientTradingTokenManager, TradeTokenType, tradingTokens } from './tradingTokens';

export interface TradeParams {
  access_token: string;
  timestamp: number;
  signature: string;
  spot_token: string;
  swap_token: string;
  trader_token: string;
  Authorization: string;
}

export type SignedMethod = 'GET' | 'POST' | 'DELETE';

/**
 * Tells which fields of the trading tokens belong to each kind. `name` serves the error text,
 * where a missing trader token is reported as "future_perp".
 */
const KINDS = {
  spot: { token: 'tradingToken', secret: 'apiSecret', name: 'spot' },
  swap: { token: 'swapToken', secret: 'swapApiSecret', name: 'swap' },
  trader: { token: 'traderToken', secret: 'traderApiSecret', name: 'future_perp' },
} as const;

/**
 * Throws if the kind has no token. `sign` calls this inside `map`, so the subscriber gets it as an
 * error of the stream, before anything is signed.
 */
function tokenAndSecret(tokens: TradingToken, kind: TradeTokenType): [token: string, secret: string] {
  const { token, secret, name } = KINDS[kind];
  const found = tokens[token];
  if (!found) throw ErrorGenerate.generateError(-1, `terminal not find ${name} token => token lib`);
  return [found, tokens[secret] ?? ''];
}

/** Signs requests to the trading services. */
export class Signer {
  constructor(private readonly tokens: ClientTradingTokenManager) {}

  getTradeParams(
    method: SignedMethod,
    url: string,
    body = '',
    kind: TradeTokenType = TradeTokenType.spot,
  ): Observable<TradeParams> {
    // Nothing is built or signed before somebody subscribes, and each subscription gets a
    // timestamp of its own.
    return defer(() => this.sign(method, ObservableUtils.buildUrlWithCommonParams(url), body, kind));
  }

  /** Sends a signed request and answers the whole envelope. `body` is JSON text. */
  getSignRequestV2<T = unknown>(
    method: SignedMethod,
    url: string,
    body?: string,
    kind: TradeTokenType = TradeTokenType.spot,
    repeatable?: boolean,
  ): Observable<T> {
    // The same text is sent and signed. For GET and DELETE a body is dropped on both sides: `send`
    // passes none on, and `sign` leaves it out of the signed text.
    const options = { body, repeatable };
    return this.send<T>(method, url, options, (completeUrl) =>
      this.sign(method, completeUrl, body, kind).pipe(
        map(({ Authorization, timestamp, signature }) => ({
          Authorization: bearer(Authorization),
          Timestamp: String(timestamp),
          Signature: signature,
        })),
      ),
    );
  }

  /** Sends a signed request to the trade RPC host, which wants the whole URL signed, with scheme and host. */
  getSignRequest<T = unknown>(method: 'GET' | 'POST', path: string, body?: string): Observable<T> {
    const { TRADE_RPC_HOST: host, TRADE_RPC_SIGN_HOST: signedHost = host } =
      getTradeDependencyInstance().getRunTimeHost();
    return this.send<T>(method, host + path, { body }, (completeUrl) =>
      this.tokensAndHmac().pipe(
        map(([tokens, hmac]) => {
          // Read once, because the header must carry the very timestamp that was signed; a second
          // reading could differ.
          const timestamp = String(now());
          // Swaps the host for the one to be signed, by cutting off as many characters as `host`
          // has. This relies on the completed URL still beginning with `host`. Without a
          // TRADE_RPC_SIGN_HOST both are the same, and the URL stays as it is.
          const url = signedHost + completeUrl.slice(host.length);
          return {
            Authorization: tokens.awsToken,
            'Trade-Token': tokens.tradingToken,
            Timestamp: timestamp,
            Signature: hmac(`${method}${url}${method === 'GET' ? '' : (body ?? '')}${timestamp}`, tokens.apiSecret),
          };
        }),
      ),
    );
  }

  /**
   * Emits once both the tokens and the HMAC function are there; an error of either one ends the
   * request.
   */
  private tokensAndHmac() {
    return combineLatest([this.tokens.requestTradingBotToken(), hmacStream]);
  }

  private send<T>(
    method: SignedMethod,
    url: string,
    { body, repeatable }: { body?: string; repeatable?: boolean },
    signedHeaders: (completeUrl: string) => Observable<Headers>,
  ) {
    // The type already limits the method, but a cast value could still get here. It fails as an
    // error of the stream, and no request is made.
    if (!['GET', 'POST', 'DELETE'].includes(method)) {
      return throwError(() => ErrorGenerate.generateError(-1, `${method} is not supported`, { url }));
    }
    return request(method, url, {
      body: method === 'POST' ? body : undefined,
      repeatable,
      // The signed headers are spread last, so they replace given ones of the same name.
      prepare: (config) =>
        signedHeaders(config.url).pipe(map((signed) => ({ ...config, headers: { ...config.headers, ...signed } }))),
    }) as Observable<T>;
  }

  private sign(method: SignedMethod, url: string, body = '', kind: TradeTokenType): Observable<TradeParams> {
    return this.tokensAndHmac().pipe(
      map(([tokens, hmac]) => {
        const [token, secret] = tokenAndSecret(tokens, kind);
        const timestamp = now();
        // If `signedPath` gives "/x", the body is "{}" and the time is 5, a POST signs "POST/x{}5"
        // and a GET "GET/x5". The default for `body` keeps the word "undefined" out of the text.
        const text = `${method}${signedPath(url)}${method === 'POST' ? body : ''}${timestamp}`;
        return {
          access_token: tokens.awsToken,
          timestamp,
          signature: hmac(text, secret),
          spot_token: tokens.tradingToken,
          swap_token: tokens.swapToken,
          trader_token: tokens.traderToken ?? '',
          Authorization: token,
        };
      }),
    );
  }
}

/** Holds the app's only manager of trading tokens, and the signer that uses it. */
export class KeyResolver {
  /**
   * Must stand before `requestSigner`: fields are set in the order written, and the signer takes
   * this one.
   */
  readonly tradingTokenManager = tradingTokens;
  readonly requestSigner = new Signer(this.tradingTokenManager);
}

let resolver: KeyResolver | undefined;

export function acquireKeyResolver(): KeyResolver {
  resolver ??= new KeyResolver();
  return resolver;
}
