import type { Observable } from 'rxjs';
import type { CardReceipt } from './receipt';
import type { CardPayment } from './storedPayments';

/** A payment that the card service has. */
export type NamedPayment = CardPayment & { id: string };

/** What the dollars are for, where they are for something: a coin. Both of its ways answer once people know how it ended. */
export interface CardPurpose {
  coin: string;
  /** The dollars are there, and people wait: it takes over. */
  onPaid: (payment: NamedPayment, receipt: CardReceipt) => Observable<unknown>;
  /** Nobody waits, or it has failed. `whenPaid` speaks once the dollars are there: then it takes over as well. */
  onLeft: (payment: NamedPayment, whenPaid: Observable<CardReceipt>) => Observable<unknown>;
  /** What people read who have waited for the payment, when nobody can tell yet whether it went through. */
  unknownText: string;
}
