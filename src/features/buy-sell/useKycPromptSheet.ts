import { useCallback } from 'react';
import { useGotoSignInOrSignUp } from '@/core/account/useAccount';
import { useAppSelector } from '@/core/store/AppState';
import { useKycGate } from '@/features/identity';

/** The gate before whatever moves money: it runs an action for verified users, and leads everybody else to what is missing. */
export function useKycPromptSheet(): { kycPromptProxy: (action: () => void) => void } {
  const isSignedIn = useAppSelector(({ accountInfo }) => accountInfo.userId !== undefined);
  const goToSignIn = useGotoSignInOrSignUp();
  const whenVerified = useKycGate();
  const kycPromptProxy = useCallback(
    (action: () => void) => (isSignedIn ? whenVerified(action) : goToSignIn()),
    [isSignedIn, whenVerified, goToSignIn],
  );
  return { kycPromptProxy };
}
