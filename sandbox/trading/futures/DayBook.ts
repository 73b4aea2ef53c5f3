import { HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

const NOTHING = new SafeDecimal(0);

/** What an account was worth at each full hour, and what came in and went out, in dollars. */
export class DayBook {
  private readonly worths = new Map<number, SafeDecimal>();
  private readonly payments: { readonly at: number; readonly dollars: SafeDecimal }[] = [];

  mark(at: number, worth: SafeDecimal): void {
    this.worths.set(at, worth);
  }

  /** Below zero: what went out. */
  notePayment(at: number, dollars: SafeDecimal): void {
    this.payments.push({ at, dollars });
  }

  /** When its hour began. Nothing while the account had nothing. */
  worthAt(at: number): SafeDecimal {
    return this.worths.get(at - (at % HOUR)) ?? NOTHING;
  }

  /** What came in, less what went out. */
  paid(from: number, to: number): SafeDecimal {
    return this.payments
      .filter(({ at }) => at >= from && at < to)
      .reduce((sum, { dollars }) => sum.add(dollars), NOTHING);
  }
}
