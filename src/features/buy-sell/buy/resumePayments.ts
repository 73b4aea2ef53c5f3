import { signedInUserId } from '@/core/account/signedInUser';
import { loadTexts } from '@/core/i18n/texts';
import { followHiddenPayment, hiddenPaymentsOf } from '@/features/cards';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { buyWithCard } from './buyWithCard';

/** Goes on with payments that nobody waits for, and that an earlier run of the app has left. */
export async function resumePayments(api: TradeAPI, userId: string): Promise<void> {
  const payments = await hiddenPaymentsOf(userId);
  if (payments.length === 0) return;
  await loadTexts('cards', 'buyCrypto');
  if (signedInUserId() !== userId) return;
  for (const payment of payments) {
    followHiddenPayment(payment, payment.coin ? buyWithCard(api, payment.coin) : undefined);
  }
}
