import { defer, map, type Observable } from 'rxjs';
import { isCacheOfUser } from '@/lib/common/localStorage';
import { listOf, type Reader, recordOf, text } from '@/lib/common/readers';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { type KeyValueStorage, keyValueStorage, sessionStore } from '@/platform/keyValueStorage';
import { AppConstants } from '../constants/AppConstants';
import { MainTabRouterName } from '../navigation/routes';
import { LocalStorageKey } from './LocalStorageKey';

/**
 * Values that end with the browser's tab. So do all values stored under a user's name: a user who closes the tab
 * without signing out leaves nothing to the next user.
 */
const SESSION_KEYS: readonly string[] = [
  LocalStorageKey.KEY_ACCOUNT_INFO,
  LocalStorageKey.KEY_CARD_PAYMENTS_OF_TAB,
  LocalStorageKey.KEY_SPOT_SEARCH_HISTORY,
  LocalStorageKey.KEY_FUTURES_SEARCH_HISTORY,
  LocalStorageKey.KEY_BUY_CRYPTO_CHOOSE_ASSET_SEARCH_HISTORY,
  LocalStorageKey.KEY_FOLLOWED_EXPERTS,
];
const storeOf = (key: string): KeyValueStorage =>
  SESSION_KEYS.includes(key) || isCacheOfUser(key) ? sessionStore : keyValueStorage;

const isStorable = (value: unknown): boolean =>
  typeof value === 'boolean' || (typeof value === 'object' && value !== null);

const { ZORVIK, MARKET, TRADE, BUY_SELL, ACCOUNT } = MainTabRouterName;
/** The tab for each stored name: the names of older versions, and the tabs' own. */
const DEFAULT_TABS: Record<string, MainTabRouterName> = {
  main: ZORVIK,
  market: MARKET,
  trade: TRADE,
  account: ACCOUNT,
  // Older name of the page that now has this tab.
  SWAP: BUY_SELL,
  ZORVIK,
  MARKET,
  TRADE,
  BUY_SELL,
  ACCOUNT,
};

/** The tab for a stored name. Home for a name that has no tab. */
export const storedTab = (stored: string | null): MainTabRouterName => DEFAULT_TABS[stored ?? ''] ?? ZORVIK;

const readPair: Reader<PairName> = recordOf({ base: text, quote: text }, 'base', 'quote');

const readTab: Reader<{ key: string; innerKey?: string }> = recordOf({ key: text, innerKey: text }, 'key');

function parse<T>(stored: string | null, fallback: T, read?: Reader<T>): T {
  if (stored === null) return fallback;
  try {
    const value = JSON.parse(stored);
    return (read ? read(value) : (value as T | null)) ?? fallback;
  } catch {
    return fallback;
  }
}

/**
 * Reads and writes settings, caches and flags on the device. Only `readItem` and `writeItem` can fail. Other reads are
 * streams of one value. Writes answer a promise, for the few callers that must wait until a value is stored.
 */
export const LocalStorageManager = {
  async setItem(key: string, value: string): Promise<void> {
    await LocalStorageManager.writeItem(key, value).catch(() => {});
  },

  /** Stores a value. Fails when there is no room, for callers that must then remove the old value. */
  writeItem: (key: string, value: string): Promise<void> => storeOf(key).setItem(key, value),

  /** Reads a value. Fails when the storage can't be read, for callers that must tell this from "nothing is stored". */
  readItem: (key: string): Promise<string | null> => storeOf(key).getItem(key),

  getItem: (key: string): Observable<string | null> => defer(() => LocalStorageManager.readItem(key).catch(() => null)),

  async removeItem(key: string): Promise<void> {
    await storeOf(key)
      .removeItem(key)
      .catch(() => {});
  },

  /** Removes all values whose names `isMeant` accepts. */
  async removeItems(isMeant: (key: string) => boolean): Promise<void> {
    const removeFrom = async (store: KeyValueStorage) => {
      const keys = await store.getAllKeys().catch(() => []);
      await Promise.all(keys.filter(isMeant).map((key) => store.removeItem(key).catch(() => {})));
    };
    await Promise.all([...new Set([keyValueStorage, sessionStore])].map(removeFrom));
  },

  set: (key: string, value: string): Promise<void> => LocalStorageManager.setItem(key, value),

  get: <T extends string | null = null>(key: string, fallback: T = null as T): Observable<string | T> =>
    LocalStorageManager.getItem(key).pipe(map((stored) => stored ?? fallback)),

  /** Stores a boolean or an object as JSON; any other value removes the key. */
  setObject: (key: string, value: unknown): Promise<void> =>
    isStorable(value) ? LocalStorageManager.setItem(key, JSON.stringify(value)) : LocalStorageManager.removeItem(key),

  /**
   * Reads a value stored as JSON. With `read`, data of an older version or of a damaged storage can't surprise the
   * caller.
   */
  getObject: <T>(key: string, fallback: T, read?: Reader<T>): Observable<T> =>
    LocalStorageManager.getItem(key).pipe(map((stored) => parse(stored, fallback, read))),

  setThemeFollowSystem: (follow: boolean) =>
    LocalStorageManager.setObject(LocalStorageKey.KEY_IS_THEME_FOLLOW_SYSTEM, follow),
  getThemeFollowSystem: () => LocalStorageManager.getObject(LocalStorageKey.KEY_IS_THEME_FOLLOW_SYSTEM, false),

  setExchangePair: (pair: PairName) => LocalStorageManager.setObject(LocalStorageKey.KEY_SELECTED_EXCHANGE_PAIR, pair),
  getExchangePair: () =>
    LocalStorageManager.getObject(
      LocalStorageKey.KEY_SELECTED_EXCHANGE_PAIR,
      { base: 'BTC', quote: AppConstants.isProductUS ? 'USD' : 'USDT' },
      readPair,
    ),
  setFutureExchangePair: (pair: PairName) =>
    LocalStorageManager.setObject(LocalStorageKey.KEY_SELECTED_FUTURE_EXCHANGE_PAIR, pair),
  getFutureExchangePair: () =>
    LocalStorageManager.getObject(
      LocalStorageKey.KEY_SELECTED_FUTURE_EXCHANGE_PAIR,
      { base: 'BTC.SWAP', quote: 'USDT' },
      readPair,
    ),

  setFutureManualTab: (tab: { key: string; innerKey?: string }) =>
    LocalStorageManager.setObject(LocalStorageKey.KEY_FUTURE_MANUAL_TAB_TYPE, tab),
  getFutureManualTab: () =>
    LocalStorageManager.getObject(LocalStorageKey.KEY_FUTURE_MANUAL_TAB_TYPE, { key: 'buy' }, readTab),

  setTradingTrendViewType: (type: string) => LocalStorageManager.set(LocalStorageKey.KEY_TRADING_TREND_TYPE, type),
  getTradingTrendViewType: () => LocalStorageManager.get(LocalStorageKey.KEY_TRADING_TREND_TYPE, 'time_line'),

  getCombineKLineHistoryList: () =>
    LocalStorageManager.getObject(LocalStorageKey.COMBINE_KLINE_HISTORY_LIST, [], listOf(readPair)),
  setCombineKLineHistoryList: (list: PairName[]) =>
    LocalStorageManager.setObject(LocalStorageKey.COMBINE_KLINE_HISTORY_LIST, list),
  addCombineKLineHistory({ base, quote }: PairName): void {
    LocalStorageManager.getCombineKLineHistoryList().subscribe((list) => {
      if (list.some((pair) => pair.base === base && pair.quote === quote)) return;
      void LocalStorageManager.setCombineKLineHistoryList([...list, { base, quote }]);
    });
  },

  /** The tab that the app opens on. */
  getAppDefaultTab: (): Observable<MainTabRouterName> =>
    LocalStorageManager.get(LocalStorageKey.KEY_APP_DEFAULT_TAB).pipe(map(storedTab)),
};
