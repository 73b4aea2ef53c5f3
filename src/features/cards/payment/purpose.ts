import type { Observable } from 'rxjs';
import type { CardReceipt } from './receipt';
import type { CardPayment } from './storedPayments';

/** A payment that the card service has. */
export type NamedPayment = CardPayment & { id: string };

/** What the dollars are for, where they are for something: a coin. */
export interface CardPurpose {
  coin: string;
  /** The dollars are there, and people wait: it takes over, and answers once they know how it ended. */
  onPaid: (payment: NamedPayment, receipt: CardReceipt) => Observable<unknown>;
  /**
   * Nobody waits, or the card hasn't paid. Once `whenPaid` speaks, the dollars are there. Answers what people are told in the
   * end.
   */
  onLeft: (payment: NamedPayment, whenPaid: Observable<CardReceipt>) => Observable<string>;
  /** The dollars are there, and stay what they are. */
  onKept: () => void;
  /** What people read who have waited for the payment, when nobody can tell yet whether it went through. */
  unknownText: string;
}
