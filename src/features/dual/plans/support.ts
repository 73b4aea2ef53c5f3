import { DUAL_PLAN_SUPPORT } from '@/core/settings';
import { AccountType } from '@/lib/account/accountVocabulary';

interface Account {
  account_type: AccountType;
  account: string;
}

/**
 * Contact that ends a plan: a phone number for users who sign in with a phone number, if there is one to call, and an
 * email address for all others.
 */
export function supportOf(
  accounts: readonly Account[] | undefined,
  { phone886, phone, email } = DUAL_PLAN_SUPPORT,
): { contact: string; isPhone: boolean } {
  const [first] = accounts ?? [];
  const number =
    first?.account_type === AccountType.phoneNumber && (first.account.startsWith('+886') ? phone886 : phone);
  return number ? { contact: number, isPhone: true } : { contact: email, isPhone: false };
}
