import { type ComponentType, createElement, useEffect, useState } from 'react';
import { defer, filter, forkJoin, switchMap } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { useAppSelector } from '@/core/store/AppState';
import { requestWithRetry } from '@/lib/common/requestWithRetry';

const load = () => import('./buy/LeftPayments');

const STORES = [LocalStorageKey.KEY_HIDDEN_CARD_PAYMENTS, LocalStorageKey.KEY_CARD_PAYMENTS_OF_TAB];

/**
 * Continues payments by card that the user has left, whatever page the app begins with, and tells them how the payments
 * end. Usually there is no such payment, and nothing is loaded.
 */
export function ResumedPayments() {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const [Left, setLeft] = useState<ComponentType>();
  useEffect(() => {
    if (!userId) return;
    const loading = forkJoin(STORES.map((key) => LocalStorageManager.get(key)))
      .pipe(
        filter((stored) => stored.some((payments) => payments !== null)),
        switchMap(() => requestWithRetry(() => defer(load), { name: 'payments by card' })),
      )
      .subscribe(({ LeftPayments }) => setLeft(() => LeftPayments));
    return () => loading.unsubscribe();
  }, [userId]);
  return Left ? createElement(Left) : null;
}
