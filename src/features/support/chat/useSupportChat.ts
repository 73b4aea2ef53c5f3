import { useCallback } from 'react';
import { loadTexts } from '@/core/i18n/texts';
import { useStr } from '@/core/i18n/useTranslators';
import { toastError } from '@/ui/overlays/toast';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';

/** The way to a person, from any screen. */
export function useSupportChat(): () => void {
  const appSheet = useAppSheet();
  const $st = useStr();
  return useCallback(() => {
    Promise.all([import('./openSupportChat'), loadTexts('support')]).then(
      ([{ openSupportChat }]) => openSupportChat(appSheet, $st),
      toastError,
    );
  }, [appSheet, $st]);
}
