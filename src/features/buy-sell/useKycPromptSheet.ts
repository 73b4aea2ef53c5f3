import { useCallback } from 'react';
import { useGotoSignInOrSignUp } from '@/core/account/useAccount';
import { useAppSelector } from '@/core/store/AppState';
import { useKycGate } from '@/features/identity';

/**
 * Runs an action that moves money, if the user is signed in and verified. All others are asked to sign in, or to do
 * what their verification still lacks.
 */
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
