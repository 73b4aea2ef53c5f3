import type { Observable } from 'rxjs';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';

/** The referral code of the link that brought the user here, kept until an account takes it. */
export const getReferralCode = (): Observable<string | null> =>
  LocalStorageManager.get(LocalStorageKey.KEY_INVITE_INFO);

/**
 * Stores the referral code of a link for the sign-up. Answers false, and stores nothing, when the text doesn't look
 * like a code.
 */
export function keepReferralCode(code: string): boolean {
  const isCode = /^[\w-]{4,32}$/.test(code);
  if (isCode) void LocalStorageManager.setItem(LocalStorageKey.KEY_INVITE_INFO, code);
  return isCode;
}

export const resetLocalReferralCode = (): void => {
  void LocalStorageManager.removeItem(LocalStorageKey.KEY_INVITE_INFO);
};
