import { SafeDecimal } from '@/lib/common/SafeDecimal';

const NOTHING = new SafeDecimal(0);

/** Coins that a bot has, with their cost, or coins that it has to buy back, with the money from their sale. */
export class Stock {
  /** Average price of the coins. It keeps its value when no coins are left. */
  average = NOTHING;
  private amount = NOTHING;
  private sum = NOTHING;

  get isEmpty(): boolean {
    return this.amount.isZero();
  }

  add(amount: SafeDecimal, sum: SafeDecimal): void {
    this.change(this.amount.add(amount), this.sum.add(sum));
  }

  /** Takes coins out. `sum` is their exact cost or proceeds; without it, the average price counts. */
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
