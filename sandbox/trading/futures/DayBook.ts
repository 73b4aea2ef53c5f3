import { HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

const NOTHING = new SafeDecimal(0);

/** Worth of an account at each full hour, and what came in and went out, in dollars. */
export class DayBook {
  private readonly worths = new Map<number, SafeDecimal>();
  private readonly payments: { readonly at: number; readonly dollars: SafeDecimal }[] = [];

  mark(at: number, worth: SafeDecimal): void {
    this.worths.set(at, worth);
  }

  /** Records dollars that came in; a negative amount went out. */
  notePayment(at: number, dollars: SafeDecimal): void {
    this.payments.push({ at, dollars });
  }

  /** Worth at the start of the hour that `at` lies in; 0 while the account had nothing. */
  worthAt(at: number): SafeDecimal {
    return this.worths.get(at - (at % HOUR)) ?? NOTHING;
  }

  /** Dollars that came in between two times, less those that went out. */
  paid(from: number, to: number): SafeDecimal {
    return SafeDecimal.sum(this.payments.filter(({ at }) => at >= from && at < to).map(({ dollars }) => dollars));
  }
}
