import { useEffect } from 'react';
import { loadTexts } from '@/core/i18n/texts';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';

/**
 * Asks for another email address after the restart, if the sign-in before it has found that Apple's relay address has
 * changed.
 */
export function useChangeAppleBindEmail(): void {
  useEffect(() => {
    const reading = LocalStorageManager.get(LocalStorageKey.APPLE_EMAIL_CHANGED).subscribe((changed) => {
      if (changed !== 'true') return;
      void LocalStorageManager.set(LocalStorageKey.APPLE_EMAIL_CHANGED, 'false');
      void Promise.all([import('../appleEmail'), loadTexts('signIn')]).then(([{ askForRealEmail }]) =>
        askForRealEmail(),
      );
    });
    return () => reading.unsubscribe();
  }, []);
}
