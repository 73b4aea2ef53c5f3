import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { FuturePositionFlag, FuturePositionSide } from '@/lib/futures/wireFutures';
import type { Side } from '../quotes';
import type { Contract } from './Contract';
import { maintenanceOf, type Stake } from './liquidation';

const NOTHING = new SafeDecimal(0);

/** Rounded to what the ledger counts. */
export const counted = (amount: SafeDecimal): SafeDecimal => amount.toDP(8, SafeDecimal.ROUND_DOWN);

/** Contracts that somebody has bought, or sold, from the first to the last of them. */
export class Position implements Stake {
  readonly bought = { amount: NOTHING, value: NOTHING };
  readonly sold = { amount: NOTHING, value: NOTHING };
  /** What it has brought so far; a loss is negative. */
  gains = NOTHING;
  /** Its own margin. Other positions share that of their account. */
  margin = NOTHING;
  /** As it began: one that would turn into its opposite ends, and another one begins. */
  isLong = true;
  updatedAt: number;
  /** What the exchange closed by force, and its value. */
  takenOver = { amount: NOTHING, value: NOTHING };
  /** How it ended, and with which leverage. */
  end?: FuturePositionFlag;
  leverage?: SafeDecimal;

  constructor(
    readonly id: string,
    readonly contract: Contract,
    readonly side: FuturePositionSide,
    readonly hasOwnMargin: boolean,
    readonly createdAt: number,
  ) {
    this.updatedAt = createdAt;
  }

  get tiers() {
    return this.contract.tiers;
  }

  /** Below zero for contracts that were sold. */
  get amount(): SafeDecimal {
    return this.bought.amount.sub(this.sold.amount);
  }

  get size(): SafeDecimal {
    return this.amount.abs();
  }

  /** What is held was taken for this much, with the sign of the amount. */
  get cost(): SafeDecimal {
    return this.bought.value.sub(this.sold.value).add(this.gains);
  }

  /** The side of an order that closes it. */
  get closingSide(): Side {
    return this.isLong ? 'sell' : 'buy';
  }

  gainAt(price: SafeDecimal): SafeDecimal {
    return this.amount.mul(price).sub(this.cost);
  }

  maintenanceAt(price: SafeDecimal): SafeDecimal {
    return maintenanceOf(this, price);
  }

  /** Adds to it, or gives up a part; answers what that has brought. */
  trade(side: Side, amount: SafeDecimal, price: SafeDecimal, at: number): SafeDecimal {
    const { size, cost } = this;
    if (size.isZero()) this.isLong = side === 'buy';
    const isClosing = !size.isZero() && side === this.closingSide;
    const value = amount.mul(price);
    const part = () => (amount.eq(size) ? cost : counted(cost.mul(amount).div(size)));
    const gain = isClosing ? (side === 'sell' ? value : NOTHING.sub(value)).sub(part()) : NOTHING;
    const leg = side === 'buy' ? this.bought : this.sold;
    leg.amount = leg.amount.add(amount);
    leg.value = leg.value.add(value);
    this.gains = this.gains.add(gain);
    this.updatedAt = at;
    return gain;
  }
}
