/*
 * Builds Authorization headers from the account's current tokens. The `require` functions turn a
 * missing token into an error of the stream, and the header functions put what they get into a
 * copy of the given headers. `withHeaders` turns such a function into a step that runs before
 * sending, and `withPresentTokens` renews a header that is already written. Both read the tokens
 * on each run and keep no copy.
 */
import { map, type Observable, of } from 'rxjs';
import { getTradeDependencyInstance, type TradingToken } from './dependency';
import { ErrorGenerate, TradeHttpErrorCode } from './failure';
import { named } from './named';
import type { Headers, Prepare, RequestConfig } from './send';
import { tokenFieldOf } from './signIn';

export const AuthType = named('None', 'Access', 'Spot', 'Trader', 'AccessAndSpot', 'AccessAndTrader', 'FullToken');
export type AuthType = (typeof AuthType)[keyof typeof AuthType];

export type TokenPart = 'access' | 'spot' | 'swap_rozarid' | 'trader';

/**
 * The order counts: tokens are joined in the order listed here. The `Record` type makes the
 * compiler demand an entry for each new `AuthType`.
 */
export const TOKEN_PARTS: Record<AuthType, readonly TokenPart[]> = {
  None: [],
  Access: ['access'],
  Spot: ['spot'],
  Trader: ['trader'],
  AccessAndSpot: ['access', 'spot'],
  AccessAndTrader: ['access', 'trader'],
  FullToken: ['access', 'spot', 'swap_rozarid', 'trader'],
};

/**
 * A missing token gives an empty text, so that the joined header keeps its number of fields.
 */
export const tokenOf = (tokens: Partial<TradingToken>, part: TokenPart): string =>
  ({
    access: tokens.awsToken,
    spot: tokens.tradingToken,
    swap_rozarid: tokens.swapToken,
    trader: tokens.traderToken,
  })[part] ?? '';

export const bearer = (token: string, withPrefix = true): string => (withPrefix ? `Bearer ${token}` : token);

export function requireTradingToken(message = 'trade_unAuthorized'): Observable<TradingToken> {
  return getTradeDependencyInstance()
    .getTradingToken()
    .pipe(
      map((tokens) => {
        if (!tokens) throw ErrorGenerate.generateError(TradeHttpErrorCode.TradeUnAuthorized, message);
        return tokens;
      }),
    );
}

export function requireAccessToken(
  code = TradeHttpErrorCode.TradeUnAuthorized,
  message = 'access UnAuthorized',
): Observable<string> {
  return getTradeDependencyInstance()
    .getAccessToken()
    .pipe(
      map((token) => {
        // An empty token counts as missing too.
        if (!token) throw ErrorGenerate.generateError(code, message);
        return token;
      }),
    );
}

const JSON_TYPE = 'application/json;charset=UTF-8';

/** Adds the account's access token to the headers, with or without "Bearer". */
export function AccessAuthHeaderObservable(
  headers: Headers,
  withPrefix = true,
  code?: TradeHttpErrorCode,
  message?: string,
): Observable<Headers> {
  // An undefined `code` or `message` falls back to the defaults of `requireAccessToken`.
  return requireAccessToken(code, message).pipe(
    map((token) => ({ ...headers, Authorization: bearer(token, withPrefix), 'Content-Type': JSON_TYPE })),
  );
}

/** Adds the tokens of `authType` to the headers, joined with "|". */
function joinedTokens(headers: Headers, authType: AuthType, message?: string): Observable<Headers> {
  return requireTradingToken(message).pipe(
    map((tokens) => {
      // Only this type insists on a trader token. With `FullToken` a missing one leaves the last
      // field empty, as in "Bearer a|s|w|".
      if (authType === AuthType.AccessAndTrader && !tokens.traderToken) {
        throw ErrorGenerate.generateError(TradeHttpErrorCode.traderUnAuthorized, 'trader_unAuthorized');
      }
      // For `AccessAndSpot`, the tokens "a" and "s" give "Bearer a|s".
      const joined = TOKEN_PARTS[authType].map((part) => tokenOf(tokens, part)).join('|');
      return { ...headers, Authorization: bearer(joined) };
    }),
  );
}

export const SpotAuthHeaderObservable = (headers: Headers) => joinedTokens(headers, AuthType.Spot);
export const AccessAndSpotAuthHeaderObservable = (headers: Headers) => joinedTokens(headers, AuthType.AccessAndSpot);
export const AccessAndTraderAuthHeaderObservable = (headers: Headers) =>
  joinedTokens(headers, AuthType.AccessAndTrader);
export const FullTokenAuthHeaderObservable = (headers: Headers) =>
  joinedTokens(headers, AuthType.FullToken, 'auth_unAuthorized');

/** Adds headers just before a request is sent, so that a renewed token is used at once. */
export const withHeaders =
  (headers: (given: Headers) => Observable<Headers>): Prepare =>
  (config) =>
    headers(config.headers).pipe(map((complete) => ({ ...config, headers: complete })));

/**
 * Matches the runs between blanks and "|": "Bearer a|s" gives "Bearer", "a" and "s".
 */
const TOKEN_TEXTS = /[^\s|]+/g;

/**
 * Replaces the tokens in an Authorization header that the caller wrote by the current ones: they may have been renewed
 * since.
 */
export function withPresentTokens(config: RequestConfig): Observable<RequestConfig> {
  const headers: Headers = config.headers;
  const { Authorization: written = '' } = headers;
  // Texts that `tokenFieldOf` assigns to no token field drop out here. If none is left, the
  // request goes on unchanged and no token is fetched.
  const fields = (written.match(TOKEN_TEXTS) ?? []).map(tokenFieldOf).filter((field) => field !== undefined);
  if (fields.length === 0) return of(config);
  const dependency = getTradeDependencyInstance();
  // Where the header holds nothing but access tokens, the access token is enough, and the trading
  // tokens are not asked for.
  const present: Observable<Partial<TradingToken>> = fields.every((field) => field === 'awsToken')
    ? dependency.getAccessToken().pipe(map((awsToken) => ({ awsToken })))
    : dependency.getTradingToken();
  return present.pipe(
    map((tokens) => {
      // Replacing piece by piece keeps the blanks, the "|" and unknown texts in place: "Bearer
      // a1|s1" becomes "Bearer a2|s2" after a renewal. A token that no longer exists leaves its
      // field empty.
      const Authorization = written.replace(TOKEN_TEXTS, (text) => {
        const field = tokenFieldOf(text);
        return field ? (tokens[field] ?? '') : text;
      });
      return { ...config, headers: { ...headers, Authorization } };
    }),
  );
}
