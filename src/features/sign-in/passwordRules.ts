import { isValidPassword } from '@/core/account/accountChecks';
import type { Translate } from '@/core/i18n/translate';

const SHORTEST = 8;
const LONGEST = 100;

/** Rules for a new password. The page ticks off each one that is met. */
export const PASSWORD_RULES = [
  { text: 'valid_password_length', test: (text: string) => text.length >= SHORTEST && text.length <= LONGEST },
  { text: 'valid_password_letter', test: (text: string) => /[a-z]/i.test(text) },
  { text: 'valid_password_number', test: (text: string) => /\d/.test(text) },
] as const;

/** Why a password is refused; an empty text if it isn't. */
export function passwordError(password: string, translate: Translate): string {
  if (password.length < SHORTEST) return translate('password_at_least', { number: SHORTEST });
  if (password.length > LONGEST) return translate('password_cannot_exceed', { number: LONGEST });
  return isValidPassword(password) ? '' : translate('password_contain_letters_and_numbers');
}
