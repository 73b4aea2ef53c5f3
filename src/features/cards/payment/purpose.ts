import type { CardReceipt } from './receipt';
import type { CardPayment } from './storedPayments';
import type { Notice } from './tellPayment';

/** A payment that the card service has. */
export type NamedPayment = CardPayment & { id: string };

/** What the dollars are for, where they are for something: a coin. */
export interface CardPurpose {
  coin: string;
  /** The dollars are there, and people wait. Answers whether they know how it ended. */
  onPaid: (payment: NamedPayment, receipt: CardReceipt) => Promise<boolean>;
  /**
   * Nobody waits, or the card hasn't paid: `card` tells, with nothing for one that doesn't. `isFound` payments were begun by an
   * earlier run of the app, or by another tab. Answers what people are told in the end, if the card pays.
   */
  onLeft: (
    payment: NamedPayment,
    card: Promise<CardReceipt | undefined>,
    isFound: boolean,
  ) => Promise<Notice | undefined>;
  /** The dollars are there, and stay what they are. */
  onKept: () => void;
  /** What people read who have waited for the payment, when nobody can tell yet whether it went through. */
  unknownText: (isGivenUp: boolean) => string;
}
