import { AccountManager } from '@/core/account/AccountManager';
import { useAccountInfo } from '@/core/account/useAccount';
import { type LiveData, useFresh } from '@/core/useLive';
import type { SignInName } from '@/lib/account/accountVocabulary';

/** What the user signs in with, read whenever the page comes to the front: nobody has no name at all. */
export function useFreshNames(): LiveData<SignInName[]> {
  const { accounts } = useAccountInfo();
  return useFresh('names', accounts?.length ? accounts : undefined, () => AccountManager.shared.readInfo());
}
