import type { Observable } from 'rxjs';
import type { CardReceipt } from './receipt';

/** A payment by card that people don't wait for, or that has failed. */
export interface LeftPayment {
  id: string;
  /** When it was left: milliseconds of the services' time. */
  since: number;
}

/** What the dollars are for, where they are for something: a coin. */
export interface CardPurpose {
  coin: string;
  /** They are there, and people wait: it takes over, and tells how it ends. */
  onPaid: (depositId: string, receipt: CardReceipt) => void;
  /**
   * Nobody waits. `whenPaid` speaks once the dollars are there, which can be much later: then it takes over as well.
   * Answers when it has told how it ended.
   */
  onLeft: (payment: LeftPayment, whenPaid: Observable<void>) => Observable<unknown>;
  /** What people read who have waited for the payment, when nobody can tell yet whether it went through. */
  unknownText: string;
}
