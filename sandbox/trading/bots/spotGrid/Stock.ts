import { SafeDecimal } from '@/lib/common/SafeDecimal';

const NOTHING = new SafeDecimal(0);

/** Coins that a bot has, or has to buy back, with what they cost or brought. */
export class Stock {
  /** What one coin cost or brought on average. It stays once no coins are left. */
  average = NOTHING;
  private amount = NOTHING;
  private sum = NOTHING;

  get isEmpty(): boolean {
    return this.amount.isZero();
  }

  add(amount: SafeDecimal, sum: SafeDecimal): void {
    this.change(this.amount.add(amount), this.sum.add(sum));
  }

  /** Takes coins out, with what exactly these cost or brought, or else with the average. */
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
