import { useCallback } from 'react';
import { whenAuthenticatorIsKnown } from '@/core/account/kycGates';
import { useStr } from '@/core/i18n/useTranslators';
import { showConstraintFactorAuthWarning } from '@/features/trading';
import type { MessageKey } from '@/locales/en';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastError } from '@/ui/overlays/toast';

/**
 * Runs an action that needs an authenticator. Users without one read the reason, and can open the page that sets one
 * up.
 */
export function useAuthenticatorGate(): (reason: MessageKey, action: () => void) => void {
  const $st = useStr();
  return useCallback(
    (reason, action) => {
      ProgressHud.during(whenAuthenticatorIsKnown()).subscribe({
        next: (isBound) =>
          isBound ? action() : showConstraintFactorAuthWarning($st('factor_auth_title'), $st(reason)),
        error: toastError,
      });
    },
    [$st],
  );
}
