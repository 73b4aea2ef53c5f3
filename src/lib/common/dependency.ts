import { NEVER, type Observable, of, ReplaySubject, Subject, tap } from 'rxjs';
import type { SymbolRecord } from '../quotation/symbolRecord';
import type { AccountWebSocket } from '../trade/api/AccountWebSocket';
import { noteTokens } from './signIn';
import type { HostKey } from './wireHosts';

export const PRODUCT_TYPE = {
  ZORVIK: 'zorvik',
  ZORVIK_US: 'zorvik_us',
  ZORVIK_US_V2: 'zorvik_us_v2',
  QV: 'qv',
  VARNEL: 'varnel',
} as const;
export type PRODUCT_TYPE = (typeof PRODUCT_TYPE)[keyof typeof PRODUCT_TYPE];

/** Names of platforms in the account service's device records. */
export const ClientPlatform = { IOS: 'ios', ANDROID: 'android', WEB: 'web' } as const;

export const LogLevel = {
  LEVEL_ALL: 'all',
  LEVEL_VERBOSE: 'verbose',
  LEVEL_DEBUG: 'debug',
  LEVEL_INFO: 'info',
  LEVEL_WARNING: 'warning',
  LEVEL_ERROR: 'error',
  LEVEL_FATAL: 'fatal',
  LEVEL_NONE: 'none',
} as const;
export type LogLevel = (typeof LogLevel)[keyof typeof LogLevel];

/** Events that tell the library when the app comes to the foreground or goes to the background. */
export const AppState = {
  enterToForeground: 'enterToForeground',
  backToBackground: 'backToBackground',
} as const;
export type AppState = (typeof AppState)[keyof typeof AppState];

export const AccountTradeType = { trader: 'trader', bot: 'bot' } as const;
export type AccountTradeType = (typeof AccountTradeType)[keyof typeof AccountTradeType];

/** Parameters that are sent with every request. */
export interface CommonParam {
  client_id: string;
  device_id: string;
  app_ver: string;
  os: string;
  os_api: string | number;
  tz_name: string;
  tz_offset: number;
  app_lang: string;
  sys_lang: string;
  sys_region: string;
  brand: string;
  model: string;
}

/** Names that the library uses for hosts, each with its entry in the host table. */
export const RUN_TIME_HOSTS = {
  TRADE_HOST: 'tradeServiceHost',
  tradingBotApiHost: 'tradingBotApiHost',
  tickerHost: 'tickerHost',
  TRADE_RPC_HOST: 'tradeRPCHost',
  FUND_HOST: 'tradeFundHost',
  webSocketHost: 'webSocketHost',
  accountWebSocketHost: 'accountWebSocketHost',
  CONFIG_HOST: 'configHost',
  publicApiHost: 'publicApiHost',
  futureApiHost: 'futureApiHost',
  accountHost: 'accountServiceHost',
  manageApiHost: 'manageApiHost',
  walletApiHost: 'walletApiHost',
  balanceApiHost: 'balanceApiHost',
  zorvikSpotApiHost: 'zorvikSpotApiHost',
  iconHost: 'iconHost',
  avatarHost: 'avatarHost',
  FM_HOST: 'FMHost',
  signalHost: 'signalHost',
  STAKING_HOST: 'stakingHost',
  kolCApi: 'kolCApi',
  kolFApi: 'kolFApi',
  kolPApi: 'kolPApi',
  kolTApi: 'kolTApi',
  kolApiHost: 'kolApiHost',
  botTradeHost: 'botTradeHost',
  linkApiHost: 'linkApiHost',
  activityApiHost: 'activityApiHost',
  klineHost: 'klineHost',
  rebateHost: 'rebateHost',
  contestHost: 'contestHost',
} as const satisfies Record<string, HostKey>;

export type RunTimeHost = Record<keyof typeof RUN_TIME_HOSTS, string> & {
  commonParam: CommonParam;
  balanceApiHostV2: string;
  futureApiHostV2: string;
  FMHostV2: string;
  /** Host for sharing bots by link; absent for accounts of the first edition, which can't do that. */
  shareHost?: string;
  /** Host that signatures for the trade RPC host must name, when it differs from the host that is called. */
  TRADE_RPC_SIGN_HOST?: string;
};

export interface TradingToken {
  /** Id of the user to whom the tokens belong. */
  id: string;
  tradingToken: string;
  apiSecret: string;
  swapToken: string;
  swapApiSecret: string;
  traderToken?: string;
  traderApiSecret?: string;
  /** The account's access token. */
  awsToken: string;
  /** Time at which the tokens expire, in milliseconds since the epoch; Infinity when the service names none. */
  tokenExpire: number;
}

export interface TextStorage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}

export interface ApiKeyRecord {
  market: string;
  cloudKeyId?: string;
  apiKey?: string;
}

type LogFunction = (...args: unknown[]) => void;

/** Services that the library needs from the app. */
export interface TradeDependency {
  getAccessToken(force?: boolean): Observable<string>;
  getTradingToken(): Observable<TradingToken>;
  getPlatform(): PRODUCT_TYPE;
  log(level: LogLevel, tag: string, message: unknown): void;
  logger: Record<'d' | 'i' | 'w' | 'e', LogFunction>;
  getTickerWsStream(): Observable<unknown>;
  getMarketSymbol(exchange?: string): readonly SymbolRecord[];
  dataReport(eventName: string, channelsOrParams?: unknown, params?: unknown): void;
  queryAppraiseAction(source: string): void;
  instanceLocalStorage(): TextStorage;
  getApiKeyId(apiKey: ApiKeyRecord): Observable<string | undefined>;
  getRSAPublicKey(): Observable<string>;
  getRunTimeHost(): RunTimeHost;
  getSymbolInfo(pair: string): SymbolRecord | undefined;
  getUserId(): Observable<string | undefined>;
  /**
   * Id of the signed-in user, now and after each change; nothing while nobody is signed in, also between two sign-ins
   * of the same user.
   */
  registerUserId?(): Observable<string | undefined>;
  /** Live events of the signed-in user. */
  getAccountWebSocket?(): Observable<AccountWebSocket>;
  getIsChina(): boolean;
  /** Whether the device itself reports that it has no connection. */
  isOffline?(): Observable<boolean>;
  /** Language in which figures are written. */
  getLocale?(): string;
  /** Settings that can be changed from a server; this edition has none. */
  remoteConfig?(): { getJson(key: string): unknown };
  /** Text for a service's error code in the user's language. */
  translateServerError?(code: number | string, message: string, data: unknown): string;
  tellRefusal?(code: number | string, words: string): string;
  tellFailure?(isNotReached: boolean): string;
}

/** The library's only access to the app in which it runs. */
class TradeDependencyHolder {
  private installed: TradeDependency | undefined;
  /** Emits "init_done" once the app's services are installed, also to later subscribers. */
  readonly multi = new ReplaySubject<string>(1);
  readonly appState = new Subject<AppState>();

  setTradeDependency(dependency: TradeDependency): void {
    this.installed = dependency;
    this.multi.next('init_done');
  }

  get tradeDependency(): TradeDependency {
    if (!this.installed) throw new Error('The app has not installed its services yet');
    return this.installed;
  }

  getAccessToken(force?: boolean) {
    return this.tradeDependency.getAccessToken(force).pipe(tap((awsToken) => noteTokens({ awsToken })));
  }
  getTradingToken() {
    return this.tradeDependency.getTradingToken().pipe(tap((tokens) => tokens && noteTokens(tokens)));
  }
  getProductType() {
    return this.tradeDependency.getPlatform();
  }
  log(level: LogLevel, tag: string, message: unknown) {
    this.installed?.log(level, tag, message);
  }
  getLogger() {
    return this.tradeDependency.logger;
  }
  dataReport(eventName: string, channelsOrParams?: unknown, params?: unknown) {
    this.tradeDependency.dataReport(eventName, channelsOrParams, params);
  }
  report(_eventName: string) {}
  getMarketSymbol(exchange?: string) {
    return this.tradeDependency.getMarketSymbol(exchange);
  }
  getSymbolInfo(pair: string) {
    return this.installed?.getSymbolInfo(pair);
  }
  getLocale(): string {
    return this.installed?.getLocale?.() ?? 'en';
  }
  getUserId() {
    return this.tradeDependency.getUserId();
  }
  registerUserId(): Observable<string | undefined> {
    return this.installed?.registerUserId?.() ?? this.getUserId();
  }
  getAccountWebSocket(): Observable<AccountWebSocket> {
    return this.installed?.getAccountWebSocket?.() ?? NEVER;
  }
  getApiKeyCloudId(apiKey: ApiKeyRecord) {
    return this.tradeDependency.getApiKeyId(apiKey);
  }
  getRSAPublicKey() {
    return this.tradeDependency.getRSAPublicKey();
  }
  getTickerWsStream() {
    return this.tradeDependency.getTickerWsStream();
  }
  getIsChina() {
    return this.tradeDependency.getIsChina();
  }
  isOffline(): Observable<boolean> {
    return this.installed?.isOffline?.() ?? of(false);
  }
  queryAppraiseAction(source: string) {
    this.tradeDependency.queryAppraiseAction(source);
  }
  getLocalStorage() {
    return this.tradeDependency.instanceLocalStorage();
  }
  /** Hosts and common parameters as they are now. Building this record costs time: never ask for it on a price tick. */
  getRunTimeHost() {
    return this.tradeDependency.getRunTimeHost();
  }
  /** A sentence for the user about a request without an answer, or with an unreadable one. */
  tellFailure(isNotReached: boolean, words: string): string {
    return this.installed?.tellFailure?.(isNotReached) ?? words;
  }
  translateServerError(code: number | string, message: string, data: unknown): string {
    return this.installed?.translateServerError?.(code, message, data) ?? message;
  }
  /** Text for a refusal whose code has no text of its own. `words` are the service's. */
  tellRefusal(code: number | string, words: string): string {
    return this.installed?.tellRefusal?.(code, words) ?? `Message: ${words}\nCode: ${code}`;
  }
}

const holder = new TradeDependencyHolder();

export const getTradeDependencyInstance = (): TradeDependencyHolder => holder;

/** Addresses of the services, asked for anew at each call: they can change once the user is known. */
export const hosts = (): RunTimeHost => holder.getRunTimeHost();
