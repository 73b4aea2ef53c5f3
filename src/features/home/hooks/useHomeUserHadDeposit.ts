/*
 * Answers whether the signed-in user ever had money, first from the device's storage and, if that
 * says no, from the balance. A positive balance is kept in state and stored, so it still counts
 * after the money is gone.
 */
import { useEffect, useMemo, useState } from 'react';
import { map } from 'rxjs';
import { useApiKey } from '@/core/account/useAccount';
import { useHasBalance } from '@/core/balances/balanceHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { useAppSelector } from '@/core/store/AppState';
import { rememberDeposit } from '@/core/wallet/hadDeposit';
import { useLatest } from '@/lib/common/streamHooks';

/**
 * The stored entry names its user, as in 'ann_1', so for another user it reads as false.
 */
function useRemembered(userId: string): boolean | undefined {
  const stream = useMemo(
    () =>
      LocalStorageManager.get(LocalStorageKey.KEY_USER_HAVE_DEPOSIT_HISTORY_NEW).pipe(
        map((stored) => stored === `${userId}_1`),
      ),
    [userId],
  );
  return useLatest(stream, userId);
}

/**
 * Whether the user has ever had money here; undefined while that isn't known. The device remembers it, since a user who
 * has spent everything isn't new.
 */
export function useHomeUserHadDeposit(): boolean | undefined {
  const isInitialized = useAppSelector(({ accountInfo }) => accountInfo.isInitialized);
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId) ?? '';
  const wasRemembered = useRemembered(userId);
  // The balance is asked for only on a focused page, for a signed-in user whom storage doesn't
  // confirm.
  const hasBalance = useHasBalance(useApiKey(), usePageFocused() && userId !== '' && wasRemembered === false);
  const [seen, see] = useState('');
  // Setting state during render is allowed here because the comparison with `seen` stops a loop.
  if (hasBalance && userId && seen !== userId) see(userId);
  useEffect(() => {
    if (seen) rememberDeposit(seen);
  }, [seen]);
  if (!isInitialized) return undefined;
  if (!userId) return false;
  return wasRemembered || seen === userId || (wasRemembered === undefined ? undefined : hasBalance);
}
