import { useEffect } from 'react';
import { useAccountInfo, useApiKey } from '@/core/account/useAccount';
import { useExchangeDataProvider } from '@/core/market/providerHooks';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';

/** People who didn't wait for a payment by card hear how it ended, also when the app was closed meanwhile. */
export function useResumedPayments(): void {
  const { userId } = useAccountInfo();
  const api = useExchangeDataProvider(useApiKey())?.api;
  useEffect(() => {
    if (!userId || !api) return;
    const asking = LocalStorageManager.get(LocalStorageKey.KEY_HIDDEN_CARD_PAYMENTS).subscribe((stored) => {
      if (stored) void import('./buy/resumePayments').then(({ resumePayments }) => resumePayments(api, userId));
    });
    return () => asking.unsubscribe();
  }, [userId, api]);
}
