import { useEffect } from 'react';
import { filter, switchMap } from 'rxjs';
import { useAccountInfo } from '@/core/account/useAccount';
import { EConfigVersion } from '@/core/host/hostTables';
import { loadTexts } from '@/core/i18n/texts';
import { usePageFocused } from '@/core/PageFocusManager';
import { forgetMove, readMoveUnderWay } from './moveUnderWay';

/**
 * Continues a move that was under way when the app was closed. If the move has signed the user out, asks them to sign
 * in again: nothing else would tell them.
 */
export function useResumedMove(): void {
  const { isInitialized, userId, app, isSavedPrevious: remembers = false } = useAccountInfo();
  const isFocused = usePageFocused();
  useEffect(() => {
    if (!isInitialized || !isFocused) return;
    const asking = readMoveUnderWay()
      .pipe(
        filter((move) => move !== undefined),
        switchMap(async (move) => {
          const isDone = Boolean(userId) && app !== EConfigVersion.v1;
          if (isDone) return forgetMove();
          if (userId ? move.userId !== userId : !move.hasArrived) return;
          const [{ resumeMove, tellOfArrival }] = await Promise.all([
            import('./moveAccount'),
            loadTexts('accountMove'),
          ]);
          if (userId) resumeMove(move, { remembers });
          else tellOfArrival();
        }),
      )
      // Without a network the next visit asks again.
      .subscribe({ error: () => {} });
    return () => asking.unsubscribe();
  }, [isInitialized, userId, app, isFocused, remembers]);
}
