import { SafeDecimal } from '@/lib/common/SafeDecimal';

const NOTHING = new SafeDecimal(0);

/** Coins that a bot has, or has to buy back, with what they cost or brought. */
export class Stock {
  /** Of one coin; once there is none, what the last ones had. */
  average = NOTHING;
  private amount = NOTHING;
  private sum = NOTHING;

  get isEmpty(): boolean {
    return this.amount.isZero();
  }

  add(amount: SafeDecimal, sum: SafeDecimal): void {
    this.change(this.amount.add(amount), this.sum.add(sum));
  }

  /** Of coins that go together nobody can tell when they came: they take the average with them. */
  take(amount: SafeDecimal, sum = this.average.mul(amount)): void {
    this.change(this.amount.sub(amount), this.sum.sub(sum));
  }

  private change(amount: SafeDecimal, sum: SafeDecimal): void {
    const isThere = amount.gt(0);
    this.amount = isThere ? amount : NOTHING;
    this.sum = isThere ? sum : NOTHING;
    if (isThere) this.average = sum.div(amount);
  }
}
