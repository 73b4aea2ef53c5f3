import type { CardReceipt } from './receipt';
import type { CardPayment } from './storedPayments';
import type { Notice } from './tellPayment';

/** Payment that has an id at the card service. */
export type NamedPayment = CardPayment & { id: string };

/** Coin that the dollars of a payment are for, and what happens when the payment ends. */
export interface CardPurpose {
  coin: string;
  /**
   * Called when the dollars are there and the user still waits. Answers whether the user has seen how the purchase
   * ended.
   */
  onPaid: (payment: NamedPayment, receipt: CardReceipt) => Promise<boolean>;
  /**
   * Called when the user no longer waits, or the card hasn't paid. `card` ends with undefined if it doesn't pay.
   * `isFound` payments were begun by an earlier run of the app, or by another tab. Answers what the user is told in the
   * end, if the card pays.
   */
  onLeft: (
    payment: NamedPayment,
    card: Promise<CardReceipt | undefined>,
    isFound: boolean,
  ) => Promise<Notice | undefined>;
  /** Called when the dollars are there and nothing is bought with them. */
  onKept: () => void;
  /**
   * Text for a user who has waited for the payment, when nobody can tell yet whether it went through. `isGivenUp`: the
   * coin won't be bought any more.
   */
  unknownText: (isGivenUp: boolean) => string;
}
