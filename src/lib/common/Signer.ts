import { defer, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { bearer } from './authHeaders';
import { hmac } from './crypto';
import { getTradeDependencyInstance, type TradingToken } from './dependency';
import { ErrorGenerate } from './failure';
import { signedPath } from './Network';
import { ObservableUtils } from './ObservableUtils';
import { type Headers, request } from './request';
import { now } from './serverTime';
import { ClientTradingTokenManager, TradeTokenType } from './tradingTokens';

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

const KINDS = {
  spot: { token: 'tradingToken', secret: 'apiSecret', name: 'spot' },
  swap: { token: 'swapToken', secret: 'swapApiSecret', name: 'swap' },
  trader: { token: 'traderToken', secret: 'traderApiSecret', name: 'future_perp' },
} as const;

function tokenAndSecret(tokens: TradingToken, kind: TradeTokenType): [token: string, secret: string] {
  const { token, secret, name } = KINDS[kind];
  const found = tokens[token];
  if (!found) throw ErrorGenerate.generateError(-1, `terminal not find ${name} token => token lib`);
  return [found, tokens[secret] ?? ''];
}

/** Signs the requests of the trading services. A signed request that times out is never sent again by itself. */
export class Signer {
  constructor(private readonly tokens: ClientTradingTokenManager) {}

  getTradeParams(
    method: SignedMethod,
    url: string,
    body = '',
    kind: TradeTokenType = TradeTokenType.spot,
  ): Observable<TradeParams> {
    return defer(() => this.sign(method, ObservableUtils.buildUrlWithCommonParams(url), body, kind));
  }

  /** Sends a signed request and answers the whole envelope. The body is a JSON text. */
  getSignRequestV2<T = unknown>(
    method: SignedMethod,
    url: string,
    body?: string,
    kind: TradeTokenType = TradeTokenType.spot,
  ): Observable<T> {
    const complete = ObservableUtils.buildUrlWithCommonParams(url);
    return this.send<T>(method, complete, body, () =>
      this.sign(method, complete, body, kind).pipe(
        map(({ Authorization, timestamp, signature }) => ({
          Authorization: bearer(Authorization),
          Timestamp: String(timestamp),
          Signature: signature,
        })),
      ),
    );
  }

  /** The trade RPC host wants the whole URL signed, scheme and host included. */
  getSignRequest<T = unknown>(method: 'GET' | 'POST', path: string, body?: string): Observable<T> {
    const { TRADE_RPC_HOST, TRADE_RPC_SIGN_HOST } = getTradeDependencyInstance().getRunTimeHost();
    const url = ObservableUtils.buildUrlWithCommonParams(TRADE_RPC_HOST + path);
    const signedUrl = ObservableUtils.buildUrlWithCommonParams((TRADE_RPC_SIGN_HOST ?? TRADE_RPC_HOST) + path);
    return this.send<T>(method, url, body, () =>
      this.tokens.requestTradingBotToken().pipe(
        map((tokens) => {
          const timestamp = String(now());
          const text = `${method}${signedUrl}${method === 'GET' ? '' : (body ?? '')}${timestamp}`;
          return {
            Authorization: tokens.awsToken,
            'Trade-Token': tokens.tradingToken,
            Timestamp: timestamp,
            Signature: hmac(text, tokens.apiSecret),
          };
        }),
      ),
    );
  }

  private send<T>(method: SignedMethod, url: string, body: string | undefined, headers: () => Observable<Headers>) {
    if (!['GET', 'POST', 'DELETE'].includes(method)) {
      return throwError(() => ErrorGenerate.generateError(-1, `${method} is not supported`, { url }));
    }
    return request(method, url, {
      body: method === 'POST' ? body : undefined,
      prepare: (config) => headers().pipe(map((signed) => ({ ...config, headers: { ...config.headers, ...signed } }))),
    }) as Observable<T>;
  }

  private sign(method: SignedMethod, url: string, body = '', kind: TradeTokenType): Observable<TradeParams> {
    return this.tokens.requestTradingBotToken().pipe(
      switchMap((tokens) => {
        const [token, secret] = tokenAndSecret(tokens, kind);
        const timestamp = now();
        const text = `${method}${signedPath(url)}${method === 'POST' ? body : ''}${timestamp}`;
        return of({
          access_token: tokens.awsToken,
          timestamp,
          signature: hmac(text, secret),
          spot_token: tokens.tradingToken,
          swap_token: tokens.swapToken,
          trader_token: tokens.traderToken ?? '',
          Authorization: token,
        });
      }),
    );
  }
}

/** The one place of the trading tokens and the signer. */
export class KeyResolver {
  readonly tradingTokenManager = new ClientTradingTokenManager();
  readonly requestSigner = new Signer(this.tradingTokenManager);
}

let resolver: KeyResolver | undefined;

export function acquireKeyResolver(): KeyResolver {
  resolver ??= new KeyResolver();
  return resolver;
}
