import { SafeDecimal } from '@/lib/common/SafeDecimal';

const NOTHING = new SafeDecimal(0);

/** One side of an arbitrage: an amount, and the value at which it was taken. */
export class Leg {
  amount = NOTHING;
  value = NOTHING;

  add(amount: SafeDecimal, value: SafeDecimal): void {
    this.amount = this.amount.add(amount);
    this.value = this.value.add(value);
  }

  /** Gives up a part, and answers the value at which that part was taken. */
  take(amount: SafeDecimal): SafeDecimal {
    const value = amount.gte(this.amount) ? this.value : this.value.mul(amount).div(this.amount);
    this.add(NOTHING.sub(amount), NOTHING.sub(value));
    return value;
  }

  /** Average value at which one unit was taken. */
  get average(): SafeDecimal {
    return this.amount.isZero() ? NOTHING : this.value.div(this.amount);
  }
}
