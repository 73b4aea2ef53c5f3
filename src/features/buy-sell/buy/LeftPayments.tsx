import { useEffect } from 'react';
import { defer, firstValueFrom } from 'rxjs';
import { useAccountInfo, useApiKey } from '@/core/account/useAccount';
import { loadTexts } from '@/core/i18n/texts';
import { useExchangeDataProvider } from '@/core/market/providerHooks';
import { followHiddenPayment, paymentsOf, takePayment } from '@/features/cards';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { measureServerTime } from '@/lib/common/serverTime';
import { buyWithCard } from './buyWithCard';

const leftBy = async (userId: string) => {
  // Old payments are dropped. The services' time decides which are old: on a phone whose clock is weeks ahead, a
  // payment of a minute ago would count as old.
  await firstValueFrom(measureServerTime());
  const payments = (await paymentsOf(userId)).filter(({ isTold }) => !isTold);
  if (payments.length > 0) await loadTexts('cards', 'buyCrypto');
  return payments;
};

/**
 * Continues payments by card that an earlier run of the app, or an earlier sign-in, has left, and whose end the user
 * hasn't heard.
 */
export function LeftPayments() {
  const { userId } = useAccountInfo();
  const api = useExchangeDataProvider(useApiKey())?.api;
  useEffect(() => {
    if (!userId || !api) return;
    const reading = requestWithRetry(() => defer(() => leftBy(userId)), { name: 'payments by card' }).subscribe(
      (payments) => {
        for (const payment of payments.filter(takePayment)) {
          void followHiddenPayment(payment, payment.coin ? buyWithCard(api, payment.coin) : undefined, true);
        }
      },
    );
    return () => reading.unsubscribe();
  }, [userId, api]);
  return null;
}
