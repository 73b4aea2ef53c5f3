import type { Observable } from 'rxjs';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';

/** The referral code of the link that led the user here, until an account has it. */
export const getReferralCode = (): Observable<string | null> =>
  LocalStorageManager.get(LocalStorageKey.KEY_INVITE_INFO);

export const resetLocalReferralCode = (): void => {
  void LocalStorageManager.removeItem(LocalStorageKey.KEY_INVITE_INFO);
};
