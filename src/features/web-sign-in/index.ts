import { useCallback } from 'react';
import { loadTexts } from '@/core/i18n/texts';
import { useStr } from '@/core/i18n/useTranslators';
import { toastError } from '@/ui/overlays/toast';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';

/** Signs the user in on the website, by scanning the code that it shows. */
export function useWebSignIn(): () => void {
  const appSheet = useAppSheet();
  const $st = useStr();
  return useCallback(() => {
    Promise.all([import('./scan'), loadTexts('webSignIn')]).then(
      ([{ WebSignInScan }]) => new WebSignInScan(appSheet, $st).start(),
      toastError,
    );
  }, [appSheet, $st]);
}
