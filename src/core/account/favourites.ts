/*
 * Keeps favourite trading pairs in one of two places: with the service for a signed-in user, and
 * in device storage for a visitor. Each change asks `signedInUserId()` for the place when the
 * function is called, not when its result is subscribed to. The functions that change the list
 * return observables, and the app's own list follows in a `tap`, so it changes only after the
 * caller has subscribed and the change has gone through. `refreshFavoriteSymbols` is different: it
 * subscribes by itself and replaces the app's whole list.
 */
import { forkJoin, map, type Observable, tap } from 'rxjs';
import { FAVORITES_PATH } from '@/lib/account/wirePaths';
import { AuthType } from '@/lib/common/authHeaders';
import { Network } from '@/lib/common/Network';
import { expecting, listOf, recordOf, text } from '@/lib/common/readers';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { getHostConfig } from '../host/HostConfig';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import {
  dispatchAccount,
  TYPE_ACCOUNT_ADD_FAVORITE_SYMBOL,
  TYPE_ACCOUNT_REFRESH_FAVORITE_SYMBOL,
  TYPE_ACCOUNT_REMOVE_FAVORITE_SYMBOL,
} from './accountActions';
import { type FavoriteSymbol, isSamePair } from './accountInfo';
import { forUser, signedInUserId } from './signedInUser';

/**
 * Stamped on each favourite made here. `readUserFavourites` also drops entries that name it
 * neither as market nor as exchange.
 */
const MARKET = ExchangeID.VURUDUZ2;
const MOST_IN_ONE_REQUEST = 20;

const urlOf = (operation: string): string => `${getHostConfig().collectSymbolHost}${FAVORITES_PATH}/${operation}`;
const favourite = ({ base, quote }: PairName): FavoriteSymbol => ({ exchange: MARKET, base, quote });

export const readFavourites = listOf(
  recordOf({ base: text, quote: text, exchange: text, market: text }, 'base', 'quote'),
);

const send = (operation: 'add' | 'cancel', list: FavoriteSymbol[]): Observable<unknown> =>
  Network.post({ url: urlOf(operation), data: { list }, authType: AuthType.Access });

/** Reads the favourites of a visitor. They stay on the device. */
export const readDeviceFavourites = (): Observable<FavoriteSymbol[]> =>
  LocalStorageManager.getObject(LocalStorageKey.KEY_LOCAL_FAVORITE_SYMBOLS, [], readFavourites);

/**
 * `change` must return the very list it was given when there is nothing to change. The comparison
 * is by reference, so an equal copy would still be written to storage.
 */
const changeDeviceFavourites = (change: (list: FavoriteSymbol[]) => FavoriteSymbol[]): Observable<FavoriteSymbol[]> =>
  readDeviceFavourites().pipe(
    map((list) => {
      const changed = change(list);
      if (changed !== list) void LocalStorageManager.setObject(LocalStorageKey.KEY_LOCAL_FAVORITE_SYMBOLS, changed);
      return changed;
    }),
  );

/** Reads the favourites of the signed-in user. For a user who has none, the service may answer nothing. */
const readUserFavourites = (): Observable<FavoriteSymbol[]> =>
  Network.get({ url: urlOf('list'), authType: AuthType.Access }).pipe(
    map((answer) => expecting(recordOf({ list: readFavourites }))(answer ?? {})),
    map(({ list = [] }) =>
      list
        .filter(({ market, exchange }) => market === MARKET || exchange === MARKET)
        .map((symbol) => ({ ...symbol, base: symbol.base.toUpperCase(), quote: symbol.quote.toUpperCase() })),
    ),
  );

/**
 * An empty user id selects the device's list. The callback runs once, after success and failure
 * alike, so it doesn't tell whether the list is new; after a failure the app keeps the list it
 * had.
 */
export function refreshFavoriteSymbols(userId = signedInUserId(), callback?: () => void): void {
  (userId ? readUserFavourites() : readDeviceFavourites()).pipe(forUser(userId)).subscribe({
    next: (favoriteSymbols) => dispatchAccount(TYPE_ACCOUNT_REFRESH_FAVORITE_SYMBOL, { favoriteSymbols }),
    error: () => callback?.(),
    complete: () => callback?.(),
  });
}

/**
 * Adds a favourite for a signed-in user. The app's own list gets it as soon as the service has it: otherwise the user
 * would see no star until the list is read again, and press once more.
 */
const addForUser = (added: FavoriteSymbol): Observable<unknown> =>
  send('add', [added]).pipe(tap(() => dispatchAccount(TYPE_ACCOUNT_ADD_FAVORITE_SYMBOL, [added])));

export const addFavoriteSymbol = (base: string, quote: string): Observable<unknown> => {
  const added = favourite({ base, quote });
  const adding = signedInUserId() ? addForUser(added) : changeDeviceFavourites((list) => [...list, added]);
  // The refresh runs on its own: the returned observable doesn't wait for it and doesn't fail with
  // it. For a visitor it is the only step that brings the new pair into the app's list.
  return adding.pipe(tap(() => refreshFavoriteSymbols()));
};

/**
 * For a signed-in user, `forkJoin` emits once all groups are sent. If one group fails, the app's
 * list gets none of the pairs, though other groups may have been stored. With no pairs, `forkJoin`
 * completes without a value, so nothing is dispatched.
 */
export function addFavoriteSymbols(pairs: readonly PairName[]): Observable<unknown> {
  const added = pairs.map(favourite);
  const adding = signedInUserId()
    ? forkJoin(inGroups(added).map((group) => send('add', group)))
    : changeDeviceFavourites((list) => {
        const missing = added.filter((symbol) => !list.some((each) => isSamePair(each, symbol)));
        // New pairs go in front of the old ones. Returning `list` itself saves a write when all
        // pairs are there already.
        return missing.length ? [...missing, ...list] : list;
      });
  return adding.pipe(tap(() => dispatchAccount(TYPE_ACCOUNT_ADD_FAVORITE_SYMBOL, added)));
}

/**
 * Splits a list into groups of at most 20, in order. For 45 pairs the count is ceil(2.25) = 3, and
 * the slices 0–20, 20–40 and 40–60 hold 20, 20 and 5 pairs. An empty list gives no groups.
 */
function inGroups(list: FavoriteSymbol[]): FavoriteSymbol[][] {
  const count = Math.ceil(list.length / MOST_IN_ONE_REQUEST);
  return Array.from({ length: count }, (_, at) => list.slice(at * MOST_IN_ONE_REQUEST, (at + 1) * MOST_IN_ONE_REQUEST));
}

export function removeFavoriteSymbol(base: string, quote: string): Observable<unknown> {
  const pair = { base, quote };
  const removing = signedInUserId()
    ? send('cancel', [favourite(pair)])
    : changeDeviceFavourites((list) => (list.length ? list.filter((each) => !isSamePair(each, pair)) : list));
  return removing.pipe(tap(() => dispatchAccount(TYPE_ACCOUNT_REMOVE_FAVORITE_SYMBOL, pair)));
}

/** Pairs that the search page suggests. */
export const getHotFavoriteSymbols = (): Observable<{ spot_list?: FavoriteSymbol[] }> =>
  Network.get({ url: urlOf('hot') }).pipe(map(expecting(recordOf({ spot_list: readFavourites }))));
