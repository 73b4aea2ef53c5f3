import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { FuturePositionFlag, FuturePositionSide } from '@/lib/futures/wireFutures';
import type { Side } from '../quotes';
import type { Contract } from './Contract';
import { maintenanceOf, type Stake } from './liquidation';

const NOTHING = new SafeDecimal(0);

/** Rounds an amount down to the decimals that the ledger keeps. */
export const counted = (amount: SafeDecimal): SafeDecimal => amount.toDP(8, SafeDecimal.ROUND_DOWN);

/** Contracts that somebody holds, from the first that was bought or sold until none is left. */
export class Position implements Stake {
  readonly bought = { amount: NOTHING, value: NOTHING };
  readonly sold = { amount: NOTHING, value: NOTHING };
  /** Gains that were settled so far; a loss is negative. */
  gains = NOTHING;
  /** The position's own margin. Without `hasOwnMargin`, it shares that of the account. */
  margin = NOTHING;
  /**
   * Direction in which the position began. A position that would turn into its opposite ends, and another one begins.
   */
  isLong = true;
  updatedAt: number;
  /** Amount and value of the contracts that the exchange closed by force. */
  takenOver = { amount: NOTHING, value: NOTHING };
  /** How the position ended. `leverage` is the one that it had then. Both are absent while the position is open. */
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

  /** Amount of contracts held; negative if they were sold. */
  get amount(): SafeDecimal {
    return this.bought.amount.sub(this.sold.amount);
  }

  get size(): SafeDecimal {
    return this.amount.abs();
  }

  /** Value for which the held contracts were taken, with the sign of the amount. */
  get cost(): SafeDecimal {
    return this.bought.value.sub(this.sold.value).add(this.gains);
  }

  /** Side of an order that closes the position. */
  get closingSide(): Side {
    return this.isLong ? 'sell' : 'buy';
  }

  gainAt(price: SafeDecimal): SafeDecimal {
    return this.amount.mul(price).sub(this.cost);
  }

  maintenanceAt(price: SafeDecimal): SafeDecimal {
    return maintenanceOf(this, price);
  }

  /** Adds to the position, or closes a part of it. Returns the gain of the closed part. */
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
