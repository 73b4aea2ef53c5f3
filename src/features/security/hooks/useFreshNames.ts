import { AccountManager } from '@/core/account/AccountManager';
import { useAccountInfo } from '@/core/account/useAccount';
import { type LiveData, useFresh } from '@/core/useLive';
import type { SignInName } from '@/lib/account/accountVocabulary';

/**
 * Email address and phone number with which the user signs in, read whenever the page comes to the front. An empty list
 * counts as unknown: every user has one of the two.
 */
export function useFreshNames(): LiveData<SignInName[]> {
  const { accounts } = useAccountInfo();
  return useFresh('names', accounts?.length ? accounts : undefined, () => AccountManager.shared.readInfo());
}
