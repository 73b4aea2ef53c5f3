import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { dollarHistory } from '@/lib/trade/api/dollarHistory';
import type { BuyCryptoOrderRecord } from '@/lib/trade/api/purchases';
import type { USDHistoryRecord } from '@/lib/trade/dollarMoves';
import { PaymentMethodChannel } from '@/lib/trade/wireOneStep';

export interface PaidPurchase extends BuyCryptoOrderRecord {
  /** Payment by card that has brought the dollars for this purchase. */
  cardPayment?: USDHistoryRecord;
}

const isByCard = ({ channel }: BuyCryptoOrderRecord): boolean => channel === PaymentMethodChannel.BALANCE_CARD_CHECKOUT;

/**
 * Finds the payment by card for each purchase. A purchase names the dollars that came from the card, not what the card
 * paid: the payment is the latest one before the purchase with the same dollars. Both lists have the newest first.
 */
export function withCardPayments(
  orders: readonly BuyCryptoOrderRecord[],
  payments: readonly USDHistoryRecord[],
): PaidPurchase[] {
  const left = new Set(payments);
  return orders.map((order) => {
    const { fiat_amount: dollars, create_time: ordered } = order;
    if (!isByCard(order) || dollars === undefined || ordered === undefined) return order;
    const cardPayment = [...left].find(
      ({ time, arrives, amount }) =>
        time !== undefined && time <= ordered && [arrives, amount].some((each) => new SafeDecimal(each).eq(dollars)),
    );
    if (cardPayment) left.delete(cardPayment);
    return { ...order, cardPayment };
  });
}

/**
 * Adds the payments by card to the purchases that are read. If the payments can't be read, the purchases stay as the
 * service tells them.
 */
export const joinCardPayments = (
  read: Observable<readonly BuyCryptoOrderRecord[]>,
): Observable<readonly PaidPurchase[]> =>
  read.pipe(
    switchMap((orders) =>
      orders.some(isByCard)
        ? dollarHistory.card_deposit().pipe(
            map((payments) => withCardPayments(orders, payments)),
            catchError(() => of(orders)),
          )
        : of(orders),
    ),
  );
