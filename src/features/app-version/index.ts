/*
 * Provides a stable callback that loads the update check and its texts on demand, then runs it.
 */
import { useCallback } from 'react';
import { loadTexts } from '@/core/i18n/texts';
import { toastError } from '@/ui/overlays/toast';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';

/** Looks for a newer version of the app. */
export function useCheckAppUpdate(): () => void {
  const appSheet = useAppSheet();
  return useCallback(() => {
    // The check waits for both, so its sheet is not drawn before the texts are loaded. A failure
    // of either goes to the toast.
    Promise.all([import('./checkAppUpdate'), loadTexts('appVersion')]).then(
      ([{ checkAppUpdate }]) => checkAppUpdate(appSheet),
      toastError,
    );
  }, [appSheet]);
}
