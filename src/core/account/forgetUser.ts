import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { AppState } from '../store/AppState';
import { dispatchAccount, TYPE_ACCOUNT_UNBIND } from './accountActions';

/**
 * Names of stored values that belong to a user but don't contain the user's id. Each sign-out removes these values, so
 * that the next user on this device doesn't find them.
 */
export const LEFT_BY_SIGN_OUT: readonly string[] = [
  // Can hold an email address that the user gave to support because their account has none.
  LocalStorageKey.ZENDESK_GUEST_CACHE_KEY,
  LocalStorageKey.KEY_SPOT_SEARCH_HISTORY,
  LocalStorageKey.KEY_FUTURES_SEARCH_HISTORY,
  LocalStorageKey.KEY_BUY_CRYPTO_CHOOSE_ASSET_SEARCH_HISTORY,
];

/** Values that are also removed once the user's account is closed. */
const LEFT_BEHIND: readonly string[] = [
  ...LEFT_BY_SIGN_OUT,
  LocalStorageKey.KEY_APP_ACCOUNT_RECORD,
  LocalStorageKey.KEY_USER_HAVE_DEPOSIT_HISTORY,
  LocalStorageKey.KEY_USER_HAVE_DEPOSIT_HISTORY_NEW,
  LocalStorageKey.KEY_HIDDEN_CARD_PAYMENTS,
  LocalStorageKey.KEY_CARD_PAYMENTS_OF_TAB,
];

/**
 * Removes all data of a user from this device, once their account is closed. Some of it outlasts a sign-out, such as
 * the name that the next sign-in offers.
 */
export function forgetUser(): void {
  const info = AppState.getState().accountInfo;
  const names = [info.userId, info.apiKey?.key_id].filter((name) => name !== undefined);
  dispatchAccount(TYPE_ACCOUNT_UNBIND, { ...info, isSavedPrevious: false });
  void LocalStorageManager.removeItems(
    (key) => LEFT_BEHIND.includes(key) || names.some((name) => name !== '' && key.includes(name)),
  );
}
