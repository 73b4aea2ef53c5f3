import { useEffect } from 'react';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';

/** Shows the prompt that a sign-in left for after the restart. */
export function useChangeAppleBindEmail(): void {
  useEffect(() => {
    const reading = LocalStorageManager.get(LocalStorageKey.APPLE_EMAIL_CHANGED).subscribe((changed) => {
      if (changed !== 'true') return;
      void LocalStorageManager.set(LocalStorageKey.APPLE_EMAIL_CHANGED, 'false');
      void import('../appleEmail').then(({ askForRealEmail }) => askForRealEmail());
    });
    return () => reading.unsubscribe();
  }, []);
}
