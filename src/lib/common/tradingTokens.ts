import {
  catchError,
  defer,
  finalize,
  map,
  type Observable,
  of,
  shareReplay,
  switchMap,
  take,
  tap,
  throwError,
} from 'rxjs';
import { bearer } from './authHeaders';
import { random32String } from './crypto';
import { getTradeDependencyInstance, LogLevel, type TradingToken } from './dependency';
import { describeFailure, ErrorGenerate } from './failure';
import { requestData } from './request';
import { encryptWithRSAKey } from './rsa';

export const TradeTokenType = { spot: 'spot', swap: 'swap', trader: 'trader' } as const;
export type TradeTokenType = (typeof TradeTokenType)[keyof typeof TradeTokenType];

const MISSING = 'May not login or not implement';
export const ErrorNotGetUserId = ErrorGenerate.generateError(
  -1,
  `Not get userId. ${MISSING} getUserId in getTradeDependencyInstance`,
);
export const ErrorNotGetAccessToken = ErrorGenerate.generateError(
  -1,
  `Not get access token. ${MISSING} getAccessToken in getTradeDependencyInstance`,
);

/** The services' word for an access token that they no longer take. */
export const ACCESS_TOKEN_OLD = 40101612;
const TIME_LEFT = 180_000;

interface ServiceToken {
  token: string;
  api_secret?: string;
  expire_at?: number;
}
type ServiceTokens = { spot: ServiceToken } & Partial<Record<'swap' | 'trader', ServiceToken>>;

/** Exchanges the access token for the tokens and secrets of trading, and keeps them for each user. */
export class ClientTradingTokenManager {
  private readonly cache = new Map<string, TradingToken>();
  private readonly exchanges = new Map<string, Observable<TradingToken>>();
  private forceUpdateAccessToken = false;

  /** The next request for an access token asks for a renewed one: a service has refused the present one. */
  updateAccessToken(): void {
    this.forceUpdateAccessToken = true;
  }

  consumeForceUpdateAccessToken(): boolean {
    const force = this.forceUpdateAccessToken;
    this.forceUpdateAccessToken = false;
    return force;
  }

  requestTradingBotToken(): Observable<TradingToken> {
    return this.userId(ErrorNotGetUserId).pipe(
      switchMap((userId) => {
        const cached = this.cache.get(userId);
        if (!cached || cached.tokenExpire - Date.now() < TIME_LEFT) return this.exchange(userId);
        return this.accessToken().pipe(
          map((awsToken) => {
            const current = { ...cached, awsToken };
            this.cache.set(userId, current);
            return current;
          }),
        );
      }),
    );
  }

  /** A fresh set, whatever is cached. */
  updateToken(): Observable<TradingToken> {
    return this.userId(ErrorGenerate.generateError(-1, 'not has user id')).pipe(
      switchMap((userId) => this.exchange(userId)),
    );
  }

  private userId(missing: unknown): Observable<string> {
    return defer(() => getTradeDependencyInstance().getUserId()).pipe(
      take(1),
      switchMap((userId) => (userId ? of(userId) : throwError(() => missing))),
    );
  }

  private accessToken(): Observable<string> {
    return defer(() => getTradeDependencyInstance().getAccessToken(this.consumeForceUpdateAccessToken())).pipe(take(1));
  }

  /** Callers share an exchange under way, but only with callers of the same user. */
  private exchange(userId: string): Observable<TradingToken> {
    const underWay = this.exchanges.get(userId);
    if (underWay) return underWay;
    const exchange = this.accessToken().pipe(
      switchMap((token) => (token ? this.request(userId, token) : throwError(() => ErrorNotGetAccessToken))),
      tap((tokens) => {
        if (tokens.tradingToken) this.cache.set(userId, tokens);
      }),
      finalize(() => this.exchanges.delete(userId)),
      shareReplay(1),
    );
    this.exchanges.set(userId, exchange);
    return exchange;
  }

  private request(userId: string, accessToken: string): Observable<TradingToken> {
    const dependency = getTradeDependencyInstance();
    return dependency.getRSAPublicKey().pipe(
      take(1),
      switchMap((publicKey) => {
        const secret = random32String();
        return requestData<ServiceTokens>('POST', `${dependency.getRunTimeHost().manageApiHost}/trade_token/`, {
          headers: { Authorization: bearer(accessToken) },
          body: { secret: encryptWithRSAKey(publicKey, secret) },
          repeatable: true,
        }).pipe(
          switchMap((answer) => toTradingToken(userId, accessToken, answer, secret)),
          catchError((error) => of(this.afterFailure(error, accessToken))),
        );
      }),
    );
  }

  /** Reads that need no trading token go on with empty ones; the signer refuses them. */
  private afterFailure(error: unknown, awsToken: string): TradingToken {
    const failure = ErrorGenerate.formatterError(error);
    if (failure.code === ACCESS_TOKEN_OLD) this.updateAccessToken();
    getTradeDependencyInstance().log(LogLevel.LEVEL_ERROR, 'ClientTradingTokenManager', describeFailure(failure));
    return {
      id: 'default',
      tradingToken: '',
      apiSecret: '',
      swapToken: '',
      swapApiSecret: '',
      awsToken,
      tokenExpire: 0,
    };
  }
}

async function toTradingToken(
  id: string,
  awsToken: string,
  answer: ServiceTokens,
  secret: string,
): Promise<TradingToken> {
  const { decryptApiSecret } = await import('./apiSecret');
  const { spot, swap, trader } = answer;
  const plainSecret = (token?: ServiceToken) => (token?.api_secret ? decryptApiSecret(token.api_secret, secret) : '');
  const expiries = [spot, swap, trader].map((token) => Number(token?.expire_at)).filter((time) => time > 0);
  return {
    id,
    tradingToken: spot.token,
    apiSecret: plainSecret(spot),
    swapToken: swap?.token ?? '',
    swapApiSecret: plainSecret(swap),
    traderToken: trader?.token ?? '',
    traderApiSecret: plainSecret(trader),
    awsToken,
    tokenExpire: Math.min(...expiries),
  };
}
