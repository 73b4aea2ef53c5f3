import { useEffect } from 'react';
import { filter, switchMap } from 'rxjs';
import { useAccountInfo } from '@/core/account/useAccount';
import { EConfigVersion } from '@/core/host/hostTables';
import { loadTexts } from '@/core/i18n/texts';
import { usePageFocused } from '@/core/PageFocusManager';
import { hasMoveUnderWay } from './moveUnderWay';

/** Goes on with a move that was under way when the app was closed: nothing else tells whose account has moved meanwhile. */
export function useResumedMove(): void {
  const { userId, app, isSavedPrevious: remembers = false } = useAccountInfo();
  const isFocused = usePageFocused();
  useEffect(() => {
    if (!userId || app !== EConfigVersion.v1 || !isFocused) return;
    const asking = hasMoveUnderWay(userId)
      .pipe(
        filter(Boolean),
        switchMap(() => Promise.all([import('./moveAccount'), loadTexts('accountMove')])),
      )
      // Without a network the next visit asks again.
      .subscribe({ next: ([{ resumeMove }]) => resumeMove({ remembers }), error: () => {} });
    return () => asking.unsubscribe();
  }, [userId, app, isFocused, remembers]);
}
