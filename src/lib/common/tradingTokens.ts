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
import { payload } from './envelope';
import { describeFailure, ErrorGenerate } from './failure';
import { encryptWithRSAKey } from './rsa';
import { send } from './send';
import { now } from './serverTime';
import { signInNumber } from './signIn';
import { ACCESS_REFUSED } from './wireRefusals';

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

const TIME_LEFT = 180_000;

interface ServiceToken {
  token: string;
  api_secret?: string;
  expire_at?: number;
}
type ServiceTokens = { spot: ServiceToken } & Partial<Record<'swap' | 'trader', ServiceToken>>;

/** Exchanges the access token for trading tokens and their secrets, and keeps them as long as the sign-in lasts. */
export class ClientTradingTokenManager {
  /**
   * Current tokens with the sign-in and user they belong to. The same user gets new ones after signing in again: the
   * services end tokens with the sign-in.
   */
  private held: { owner: string; tokens: TradingToken } | undefined;
  private readonly exchanges = new Map<string, Observable<TradingToken>>();
  private forceUpdateAccessToken = false;

  /** Makes the next request for an access token ask for a renewed one, after a service has refused the current one. */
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
        const { held } = this;
        const isGood = held?.owner === ownerOf(userId) && held.tokens.tokenExpire - now() >= TIME_LEFT;
        if (!isGood) return this.exchange(userId);
        return this.accessToken().pipe(map((awsToken) => ({ ...held.tokens, awsToken })));
      }),
    );
  }

  /** Gets new tokens, even if the current ones are still good. */
  updateToken(): Observable<TradingToken> {
    return this.userId(ErrorGenerate.generateError(-1, 'not has user id')).pipe(
      switchMap((userId) => this.exchange(userId)),
    );
  }

  /** Drops the current tokens if a service has refused one of them. `refused` is the text that contained the token. */
  forget(refused: string): void {
    const { tradingToken, swapToken, traderToken } = this.held?.tokens ?? {};
    if ([tradingToken, swapToken, traderToken].some((token) => token && refused.includes(token))) this.held = undefined;
  }

  private userId(missing: unknown): Observable<string> {
    return defer(() => getTradeDependencyInstance().getUserId()).pipe(
      take(1),
      switchMap((userId) => (userId ? of(userId) : throwError(() => missing))),
    );
  }

  private accessToken(force = this.consumeForceUpdateAccessToken()): Observable<string> {
    return getTradeDependencyInstance()
      .getAccessToken(force)
      .pipe(
        take(1),
        switchMap((token) => (token ? of(token) : throwError(() => ErrorNotGetAccessToken))),
      );
  }

  /** Gets new tokens. Simultaneous callers share one exchange, but only within the same sign-in. */
  private exchange(userId: string): Observable<TradingToken> {
    const owner = ownerOf(userId);
    const underWay = this.exchanges.get(owner);
    if (underWay) return underWay;
    const exchange = defer(() => this.accessToken()).pipe(
      switchMap((token) => this.request(userId, token)),
      tap((tokens) => {
        if (tokens.tradingToken && owner === ownerOf(userId)) this.held = { owner, tokens };
      }),
      finalize(() => this.exchanges.delete(owner)),
      shareReplay(1),
    );
    this.exchanges.set(owner, exchange);
    return exchange;
  }

  private request(userId: string, accessToken: string): Observable<TradingToken> {
    return exchangeToken(userId, accessToken).pipe(
      catchError((error) => {
        if (ErrorGenerate.formatterError(error).code !== ACCESS_REFUSED) throw error;
        return this.accessToken().pipe(
          // The access token may have been renewed since the request was sent.
          switchMap((present) => (present === accessToken ? this.accessToken(true) : of(present))),
          switchMap((renewed) => exchangeToken(userId, renewed)),
        );
      }),
      catchError((error) => {
        getTradeDependencyInstance().log(LogLevel.LEVEL_ERROR, 'ClientTradingTokenManager', describeFailure(error));
        return of(withoutTradingTokens(accessToken));
      }),
    );
  }
}

export const tradingTokens = new ClientTradingTokenManager();

const ownerOf = (userId: string): string => `${signInNumber()} ${userId}`;

/** Empty trading tokens. Reads that need none can go on with them; the signer refuses them. */
const withoutTradingTokens = (awsToken: string): TradingToken => ({
  id: 'default',
  tradingToken: '',
  apiSecret: '',
  swapToken: '',
  swapApiSecret: '',
  awsToken,
  tokenExpire: 0,
});

function exchangeToken(userId: string, accessToken: string): Observable<TradingToken> {
  const dependency = getTradeDependencyInstance();
  const url = `${dependency.getRunTimeHost().manageApiHost}/trade_token/`;
  return dependency.getRSAPublicKey().pipe(
    take(1),
    switchMap((publicKey) => {
      const secret = random32String();
      return send('POST', url, {
        headers: { Authorization: bearer(accessToken) },
        body: { secret: encryptWithRSAKey(publicKey, secret) },
        repeatable: true,
      }).pipe(
        switchMap(({ data }) => toTradingToken(userId, accessToken, payload(data, url) as ServiceTokens, secret)),
      );
    }),
  );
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
