/*
 * Connects the packages in `src/lib` to the app through one object of functions, which
 * `installTradeDependency` hands over. Hosts, tokens and the account are looked up when a function
 * is called, so a package gets the values of that moment. The market connections are imported on
 * demand, and the question for a rating is put in from outside through `setRatingQuestion`.
 */
import { defer, distinctUntilChanged, map, Observable, of, switchMap } from 'rxjs';
import {
  getTradeDependencyInstance,
  LogLevel,
  RUN_TIME_HOSTS,
  type RunTimeHost,
  type TradeDependency,
} from '@/lib/common/dependency';
import { acquireKeyResolver } from '@/lib/common/Signer';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { isOffline } from '@/platform/offline';
import { AccountManager } from './account/AccountManager';
import { AppConstants } from './constants/AppConstants';
import { PRODUCT } from './constants/edition';
import { getClientId } from './host/clientId';
import { getHostConfig, hasHost } from './host/HostConfig';
import { $st, localeNow, tellRefusal, translateServerError } from './i18n/translate';
import { Log } from './log/Log';
import type { ReportValues } from './reports/DataReporter';
import type { ReportChannels } from './reports/ReportManager';
import { reportBy } from './reports/reportBy';
import { TRADE_RSA_PUBLIC_KEY } from './settings';
import { LocalStorageManager } from './storage/LocalStorageManager';
import { AppState } from './store/AppState';

/**
 * Levels that aren't listed here are logged with `d`, except `LEVEL_NONE`, which `log` drops.
 */
const LOG_LEVELS: Partial<Record<LogLevel, keyof typeof Log & ('d' | 'i' | 'w' | 'e')>> = {
  [LogLevel.LEVEL_INFO]: 'i',
  [LogLevel.LEVEL_WARNING]: 'w',
  [LogLevel.LEVEL_ERROR]: 'e',
  [LogLevel.LEVEL_FATAL]: 'e',
};

const commonParam = (): RunTimeHost['commonParam'] => ({
  client_id: getClientId(),
  device_id: AppConstants.deviceId,
  app_ver: AppConstants.version,
  os: AppConstants.os,
  os_api: AppConstants.os_api,
  tz_name: AppConstants.tzName,
  tz_offset: AppConstants.tzOffset,
  app_lang: AppConstants.locale,
  sys_lang: AppConstants.sys_lang,
  sys_region: AppConstants.region,
  brand: AppConstants.brand,
  model: AppConstants.model,
});

/**
 * `RUN_TIME_HOSTS` pairs the name that the packages use with a key of the configuration. The
 * result is built anew at each call, so it follows a change of the host version. `shareHost` is
 * left out completely, not set to undefined, when the version has no such host: code that lists
 * the keys sees the difference.
 */
function getRunTimeHost(): RunTimeHost {
  const config = getHostConfig();
  const hosts = Object.entries(RUN_TIME_HOSTS).map(([name, key]) => [name, config[key]]);
  const { balanceApiHostV2, futureApiHostV2, FMHostV2 } = config;
  return {
    ...(Object.fromEntries(hosts) as Record<keyof typeof RUN_TIME_HOSTS, string>),
    balanceApiHostV2,
    futureApiHostV2,
    FMHostV2,
    commonParam: commonParam(),
    ...(hasHost('shareHost') && { shareHost: config.shareHost }),
  };
}

/**
 * A function, so that the resolver is fetched at each use and not while this module loads.
 */
const resolver = () => acquireKeyResolver().tradingTokenManager;

/**
 * Taken off their object, these three must work without `LocalStorageManager` as `this`.
 */
const { readItem: getItem, writeItem: setItem, removeItem } = LocalStorageManager;

/**
 * A subscriber gets the present id at once, then a new one only when it differs: the store reports
 * every update, and `distinctUntilChanged` drops those that leave the id alone. What the store's
 * `subscribe` returns ends the listening on unsubscribe.
 */
const userIds = new Observable<string | undefined>((subscriber) => {
  const tell = () => subscriber.next(AppState.getState().accountInfo.userId);
  tell();
  return AppState.store?.subscribe(tell);
}).pipe(distinctUntilChanged());

const dependency: TradeDependency = {
  getAccessToken: (force) => {
    // The resolver can demand a new token too, but it is asked only if `force` isn't set, since
    // `||` stops at the first true value.
    const renew = force || resolver().consumeForceUpdateAccessToken();
    return AccountManager.shared.getAccessToken(renew);
  },
  getTradingToken: () => resolver().requestTradingBotToken(),
  getPlatform: () => PRODUCT,
  log: (level, tag, message) => {
    if (level !== LogLevel.LEVEL_NONE) Log[LOG_LEVELS[level] ?? 'd'](tag, message);
  },
  logger: Log,
  // `defer` puts off the import until somebody subscribes. `switchMap` then passes on the tickers
  // themselves, whereas `getAccountWebSocket` below uses `map` and emits the socket object as a
  // single value.
  getTickerWsStream: () =>
    defer(() => import('./market/ExchangeDataProvider')).pipe(
      switchMap(({ ExchangeDataProvider: { websocketManager, market } }) =>
        websocketManager.getTickerWebSocket().getTickerObservable(market),
      ),
    ),
  getMarketSymbol: () => SymbolDataProvider.spot.list.value.symbols,
  dataReport: (eventName, channels, params) =>
    reportBy((utils) => utils.reportEvent(eventName, channels as ReportChannels, params as ReportValues)),
  // The arrow function is needed: `askForRating` is declared further down and replaced later, so
  // naming it directly here would throw while the module loads.
  queryAppraiseAction: (source) => askForRating(source),
  instanceLocalStorage: () => ({ getItem, setItem, removeItem }),
  getApiKeyId: (key) => of(key.cloudKeyId),
  getRSAPublicKey: () => of(TRADE_RSA_PUBLIC_KEY),
  getRunTimeHost,
  getSymbolInfo: (pair) => SymbolDataProvider.getSymbol(pair),
  // Emits the id once and completes; `registerUserId` is the one that goes on with later changes.
  getUserId: () => of(AppState.getState().accountInfo.userId),
  registerUserId: () => userIds,
  getAccountWebSocket: () =>
    defer(() => import('./market/ExchangeDataProvider')).pipe(
      map(({ ExchangeDataProvider }) => ExchangeDataProvider.accountWebSocket),
    ),
  getIsChina: () => false,
  // Asks again at each subscription, so an old answer isn't reused.
  isOffline: () => defer(isOffline),
  getLocale: localeNow,
  translateServerError,
  tellRefusal,
  tellFailure: (isNotReached) => $st(isNotReached ? 'network_error' : 'service_failed'),
};

/**
 * Does nothing until `setRatingQuestion` is called, so an early request for a rating is dropped
 * without an error.
 */
let askForRating: (source: string) => void = () => {};

/** Takes the function that asks the user for a rating; `start` passes it in. */
export const setRatingQuestion = (ask: (source: string) => void): void => {
  askForRating = ask;
};

/**
 * Gives the packages in `src/lib` the app's services. Every later step of the start that sends a request needs them.
 */
export function installTradeDependency(): void {
  getTradeDependencyInstance().setTradeDependency(dependency);
}
