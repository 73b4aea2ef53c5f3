/*
 * Loads the chat's code and the `support` texts at the press, not with the screen, and opens the
 * chat once both are there. If either fails to load, `toastError` gets the error and nothing
 * opens.
 */
import { useCallback } from 'react';
import { loadTexts } from '@/core/i18n/texts';
import { useStr } from '@/core/i18n/useTranslators';
import type { RouteParams } from '@/core/navigation/routes';
import { toastError } from '@/ui/overlays/toast';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';

/** Function that opens the chat with support, from any screen. */
export function useSupportChat({ isEmailLost }: RouteParams['SupportPage'] = {}): () => void {
  const appSheet = useAppSheet();
  const $st = useStr();
  return useCallback(() => {
    Promise.all([import('./openSupportChat'), loadTexts('support')]).then(
      ([{ openSupportChat }]) => openSupportChat(appSheet, $st, isEmailLost),
      toastError,
    );
  }, [appSheet, $st, isEmailLost]);
}
