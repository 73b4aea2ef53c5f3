import { type ComponentType, createElement, useEffect, useState } from 'react';
import { defer, filter, switchMap } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { useAppSelector } from '@/core/store/AppState';
import { requestWithRetry } from '@/lib/common/requestWithRetry';

const load = () => import('./buy/LeftPayments');

/**
 * Payments by card that were left go on whatever page the app begins with, and people hear how they end. Most starts have
 * none, and load nothing.
 */
export function ResumedPayments() {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const [Left, setLeft] = useState<ComponentType>();
  useEffect(() => {
    if (!userId) return;
    const loading = LocalStorageManager.get(LocalStorageKey.KEY_HIDDEN_CARD_PAYMENTS)
      .pipe(
        filter((stored) => stored !== null),
        switchMap(() => requestWithRetry(() => defer(load), { name: 'payments by card' })),
      )
      .subscribe(({ LeftPayments }) => setLeft(() => LeftPayments));
    return () => loading.unsubscribe();
  }, [userId]);
  return Left ? createElement(Left) : null;
}
