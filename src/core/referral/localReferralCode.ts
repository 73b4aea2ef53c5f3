import type { Observable } from 'rxjs';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';

/** The referral code of the link that led the user here, until an account has it. */
export const getReferralCode = (): Observable<string | null> =>
  LocalStorageManager.get(LocalStorageKey.KEY_INVITE_INFO);

/** Keeps the code of a link for the sign-up. Nothing else that an address holds is taken for one: answers whether it was. */
export function keepReferralCode(code: string): boolean {
  const isCode = /^[\w-]{4,32}$/.test(code);
  if (isCode) void LocalStorageManager.setItem(LocalStorageKey.KEY_INVITE_INFO, code);
  return isCode;
}

export const resetLocalReferralCode = (): void => {
  void LocalStorageManager.removeItem(LocalStorageKey.KEY_INVITE_INFO);
};
