import type { Observable } from 'rxjs';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';

/** Referral code of a link or a sign-up, kept until the exchange has taken or refused it. */
export const getReferralCode = (): Observable<string | null> =>
  LocalStorageManager.get(LocalStorageKey.KEY_INVITE_INFO);

/**
 * Stores a referral code until the exchange has answered it. Answers false, and stores nothing, when the text doesn't
 * look like a code.
 */
export function keepReferralCode(code: string): boolean {
  const isCode = /^[\w-]{1,32}$/.test(code);
  if (isCode) void LocalStorageManager.setItem(LocalStorageKey.KEY_INVITE_INFO, code);
  return isCode;
}

export const resetLocalReferralCode = (): void => {
  void LocalStorageManager.removeItem(LocalStorageKey.KEY_INVITE_INFO);
};

/** Forgets a code that the exchange has answered. Another one stays. */
export const forgetReferralCode = (answered: string): void => {
  getReferralCode().subscribe((code) => {
    if (code === answered) resetLocalReferralCode();
  });
};
