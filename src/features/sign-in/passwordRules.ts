import { isValidPassword } from '@/core/account/accountChecks';
import type { Translate } from '@/core/i18n/translate';

const SHORTEST = 8;
const LONGEST = 100;

/** What a new password must have, as the page ticks it off. */
export const PASSWORD_RULES = [
  { text: 'valid_password_length', test: (text: string) => text.length >= SHORTEST && text.length <= LONGEST },
  { text: 'valid_password_letter', test: (text: string) => /[a-z]/i.test(text) },
  { text: 'valid_password_number', test: (text: string) => /\d/.test(text) },
] as const;

/** Why a password can't be taken; the empty text when it can. */
export function passwordError(password: string, translate: Translate): string {
  if (password.length < SHORTEST) return translate('password_at_least', { number: SHORTEST });
  if (password.length > LONGEST) return translate('password_cannot_exceed', { number: LONGEST });
  return isValidPassword(password) ? '' : translate('password_contain_letters_and_numbers');
}
