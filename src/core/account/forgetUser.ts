import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { AppState } from '../store/AppState';
import { dispatchAccount, TYPE_ACCOUNT_UNBIND } from './accountActions';

/**
 * What users leave under names that say nothing of them. The next one on this device must not find it: it goes at each
 * sign-out.
 */
export const LEFT_BY_SIGN_OUT: readonly string[] = [
  // The address may be what they told support, who had none in their account.
  LocalStorageKey.ZENDESK_GUEST_CACHE_KEY,
  LocalStorageKey.KEY_SPOT_SEARCH_HISTORY,
  LocalStorageKey.KEY_FUTURES_SEARCH_HISTORY,
  LocalStorageKey.KEY_BUY_CRYPTO_CHOOSE_ASSET_SEARCH_HISTORY,
];

/** The same of those whose account is gone. */
const LEFT_BEHIND: readonly string[] = [
  ...LEFT_BY_SIGN_OUT,
  LocalStorageKey.KEY_APP_ACCOUNT_RECORD,
  LocalStorageKey.KEY_USER_HAVE_DEPOSIT_HISTORY,
  LocalStorageKey.KEY_USER_HAVE_DEPOSIT_HISTORY_NEW,
  LocalStorageKey.KEY_HIDDEN_CARD_PAYMENTS,
  LocalStorageKey.KEY_CARD_PAYMENTS_OF_TAB,
];

/**
 * Takes from this device what would outlast the sign-out of a user whose account is gone: the next sign-in doesn't offer
 * it, and their balances aren't stored any more.
 */
export function forgetUser(): void {
  const info = AppState.getState().accountInfo;
  const names = [info.userId, info.apiKey?.key_id].filter((name) => name !== undefined);
  dispatchAccount(TYPE_ACCOUNT_UNBIND, { ...info, isSavedPrevious: false });
  void LocalStorageManager.removeItems(
    (key) => LEFT_BEHIND.includes(key) || names.some((name) => name !== '' && key.includes(name)),
  );
}
