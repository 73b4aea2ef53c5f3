import type { Translate } from '../i18n/translate';
import { showToast } from '../notices';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';

/** What the user signs in with: an email address or a phone number. */
export const AccountCode = { EMAIL: 'email', PHONE_NUMBER: 'phone_number' } as const;
export type AccountCode = (typeof AccountCode)[keyof typeof AccountCode];

export const isEmail = (text: string): boolean => /^[^\s@]+@[^\s@]+\.[^\s@.]+$/.test(text);

/** Whether a text is a phone number with its area code. Numbers of the United States have ten digits behind it. */
export const isPhoneNumber = (text: string): boolean =>
  text.startsWith('+1') ? /^\+1[2-9]\d{9}$/.test(text) : /^\+?\d{8,15}$/.test(text);

/** Whether a text can be an existing password. Older accounts needn't follow today's rule for new passwords. */
export const isPassword = (text: string): boolean => text.length >= 6 && text.length <= 100;

export const isValidPassword = (text: string): boolean => /^(?=.*[a-z])(?=.*\d).{8,100}$/i.test(text);

export const isVerifyCode = (text: string): boolean => /^\d{6}$/.test(text);

const kindOf = (code: AccountCode | undefined, text: string): AccountCode =>
  code ?? (text.includes('@') ? AccountCode.EMAIL : AccountCode.PHONE_NUMBER);

export function checkAccountIsCanPress(code: AccountCode | undefined, text: string): boolean {
  const account = text.trim();
  return kindOf(code, account) === AccountCode.EMAIL ? isEmail(account) : isPhoneNumber(account);
}

/**
 * The email address or phone number as the service wants it. For a wrong one, a notice tells the user, and nothing is
 * answered.
 */
export function checkAndGetAccount(
  code: AccountCode | undefined,
  text: string,
  translate: Translate,
): string | undefined {
  if (checkAccountIsCanPress(code, text)) return text.trim();
  const isByEmail = kindOf(code, text) === AccountCode.EMAIL;
  showToast(translate(isByEmail ? 'invalid_username_toast_email' : 'invalid_username_toast_phone'));
  return undefined;
}

export function checkAndGetPassword(text: string, translate: Translate): string | undefined {
  const password = text.trim();
  if (isPassword(password)) return password;
  showToast(translate('invalid_password_toast_1'));
  return undefined;
}

/** Stores on this device the name that the user signs in with. */
export const recordAccount = (code: AccountCode | undefined, text: string): void => {
  const record = { type: kindOf(code, text), code: text.trim() };
  void LocalStorageManager.setObject(LocalStorageKey.KEY_APP_ACCOUNT_RECORD, record);
};

export const deleteRecordAccount = (): void => {
  void LocalStorageManager.removeItem(LocalStorageKey.KEY_APP_ACCOUNT_RECORD);
};
