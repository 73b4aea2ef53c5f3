import { type CardPayment, madeOf } from '@/features/cards';
import { MINUTE } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BuyCryptoOrderRecord } from '@/lib/trade/api/purchases';
import { PaymentMethodChannel } from '@/lib/trade/wireOneStep';

/**
 * For an older payment, no purchase is registered: the user may have bought the coin by hand meanwhile, and its price
 * has moved.
 */
const REGISTERED_WITHIN = 15 * MINUTE;
/** How far the clocks of the services may differ. */
const SPARE = MINUTE;
/** Highest fee of a card, as a part of the payment. For small payments it can be `MOST_SMALL_FEE` dollars. */
const MOST_FEE = 0.1;
const MOST_SMALL_FEE = 5;

/** Whether the coin of a payment that was found again may still be registered. */
export const isInTime = ({ since }: CardPayment, time: number): boolean => time - since <= REGISTERED_WITHIN;

/**
 * Id of the purchase that belongs to a payment in the history, whether or not this device knows that it was registered;
 * undefined if there is none.
 */
export function purchaseOf(
  payment: CardPayment,
  payments: readonly CardPayment[],
  purchases: readonly BuyCryptoOrderRecord[],
): string | undefined {
  const unnamed = payments.filter(({ purchaseId }) => purchaseId === undefined);
  const free = purchases.filter(
    ({ order_id, channel }) =>
      channel === PaymentMethodChannel.BALANCE_CARD_CHECKOUT &&
      payments.every(({ purchaseId }) => purchaseId !== order_id),
  );
  const gap = ({ since, sentAt = since, coin, amount }: CardPayment, purchase: BuyCryptoOrderRecord) => {
    const { buy_coin, create_time, fiat_amount } = purchase;
    if (create_time === undefined || create_time < since - SPARE || buy_coin !== coin) return undefined;
    const fee = new SafeDecimal(amount).sub(fiat_amount ?? amount);
    const most = SafeDecimal.max(new SafeDecimal(amount).mul(MOST_FEE), MOST_SMALL_FEE);
    return fee.lt(0) || fee.gt(most) ? undefined : create_time - sentAt;
  };
  return madeOf(payment, unnamed, free, gap)?.order_id;
}
