import type { CardReceipt } from './receipt';
import type { CardPayment } from './storedPayments';
import type { Notice } from './tellPayment';

/** A payment that the card service has. */
export type NamedPayment = CardPayment & { id: string };

/** What the dollars are for, where they are for something: a coin. */
export interface CardPurpose {
  coin: string;
  /** Called when the dollars are there and people still wait. Answers whether people have seen how it ended. */
  onPaid: (payment: NamedPayment, receipt: CardReceipt) => Promise<boolean>;
  /**
   * Called when nobody waits any more, or the card hasn't paid yet. `card` ends with nothing if it doesn't pay.
   * `isFound` payments were begun by an earlier run of the app, or by another tab. Answers what people are told in the
   * end, if the card pays.
   */
  onLeft: (
    payment: NamedPayment,
    card: Promise<CardReceipt | undefined>,
    isFound: boolean,
  ) => Promise<Notice | undefined>;
  /** Called when the dollars are there and nothing is bought with them. */
  onKept: () => void;
  /** What people read who have waited for the payment, when nobody can tell yet whether it went through. */
  unknownText: (isGivenUp: boolean) => string;
}
