import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FuturesCashflowSubType, FuturesCashflowType } from '@/lib/futures/wireFutures';
import type { Clock } from '../../clock';
import type { Ledger } from '../ledger';
import { HOUSE } from '../matching';
import type { Position } from './Position';

export interface Cashflow {
  readonly id: number;
  readonly type: FuturesCashflowType;
  readonly subType?: FuturesCashflowSubType;
  readonly position?: Position;
  /** Funding rate, if this is a funding fee. */
  readonly rate?: number;
  readonly coin: string;
  /** Amount that came in; negative if it went out. */
  readonly amount: SafeDecimal;
  readonly at: number;
}

type Reason = Pick<Cashflow, 'type' | 'subType' | 'position' | 'rate'>;

const NOTHING = new SafeDecimal(0);
const { TRANSFER, REMEDY } = FuturesCashflowType;
const { ACCOUNT_IN, ACCOUNT_OUT, ISO_AUTO_IN, ISO_AUTO_OUT } = FuturesCashflowSubType;

/**
 * Money of a ledger account that holds positions: what they share, and the margins of single positions, which the
 * ledger holds. Each movement is a cashflow; their sum is the account's money.
 */
export class Purse {
  /** Cashflows of the account, oldest first. */
  readonly cashflows: Cashflow[] = [];
  /** Money by coin that the house has lent against gains that nobody has paid yet. */
  private readonly debts = new Map<string, SafeDecimal>();
  private readonly grants = new Map<string, SafeDecimal>();
  private readonly totals = new Map<string, SafeDecimal>();
  private isMoving = false;

  constructor(
    private readonly clock: Clock,
    private readonly ledger: Ledger,
    readonly owner: string,
    /** Called when money has come from outside the account, or with a negative amount gone there. */
    private readonly onPayment: (coin: string, amount: SafeDecimal) => void,
  ) {
    for (const coin of ledger.coins(owner)) this.notice(coin);
  }

  get coins(): string[] {
    return this.ledger.coins(this.owner);
  }

  free(coin: string): SafeDecimal {
    return this.ledger.free(this.owner, coin);
  }

  /** All of a coin, with the margins of single positions and what waits in orders for coins. */
  total(coin: string): SafeDecimal {
    return this.free(coin).add(this.ledger.held(this.owner, coin));
  }

  debt(coin: string): SafeDecimal {
    return this.debts.get(coin) ?? NOTHING;
  }

  /**
   * Must be called when the ledger has changed. Returns false if the account itself has moved the coins; any other
   * movement is recorded as a transfer.
   */
  notice(coin: string): boolean {
    if (this.isMoving) return false;
    const change = this.total(coin).sub(this.totals.get(coin) ?? 0);
    this.totals.set(coin, this.total(coin));
    if (!change.isZero()) {
      this.note(coin, change, { type: TRANSFER, subType: change.gt(0) ? ACCOUNT_IN : ACCOUNT_OUT });
      this.onPayment(coin, change);
    }
    if (this.debt(coin).gt(0)) this.move(coin, () => {});
    return true;
  }

  /** Books a gain or a loss. The house is the other side; it also bears what a position's own margin doesn't cover. */
  settle(coin: string, amount: SafeDecimal, reason: Reason): void {
    const { position } = reason;
    this.note(coin, amount, reason);
    const loss = NOTHING.sub(amount);
    if (!position?.hasOwnMargin) {
      this.move(coin, () => {
        if (amount.gt(0)) this.ledger.move(HOUSE, this.owner, coin, amount);
        else this.pay(coin, loss, () => this.ledger.move(this.owner, HOUSE, coin, loss));
      });
      return;
    }
    const paid = SafeDecimal.min(loss, position.margin);
    this.move(coin, () => {
      if (amount.gt(0)) {
        this.ledger.move(HOUSE, this.owner, coin, amount);
        this.ledger.hold(this.owner, coin, amount);
      } else this.ledger.moveHeld(this.owner, HOUSE, coin, paid);
    });
    position.margin = position.margin.sub(paid);
    if (paid.lt(loss)) this.note(coin, loss.sub(paid), { type: REMEDY, position });
  }

  /** Takes a fee. Returns what was taken: a position's own margin may have less left. */
  takeFee(coin: string, fee: SafeDecimal, reason: Reason): SafeDecimal {
    const { position } = reason;
    const isOwn = position?.hasOwnMargin;
    const taken = isOwn ? SafeDecimal.min(fee, position.margin) : fee;
    this.note(coin, NOTHING.sub(taken), reason);
    this.move(coin, () => {
      if (isOwn) this.ledger.release(this.owner, coin, taken);
      this.pay(coin, taken, () => this.ledger.takeFee(this.owner, coin, taken));
    });
    if (isOwn) position.margin = position.margin.sub(taken);
    return taken;
  }

  /** Moves money into a position's own margin. A negative amount goes back to the shared margin. */
  moveMargin(
    position: Position,
    amount: SafeDecimal,
    subTypes: { in: FuturesCashflowSubType; out: FuturesCashflowSubType } = { in: ISO_AUTO_IN, out: ISO_AUTO_OUT },
  ): void {
    const coin = position.contract.quote;
    const isIn = amount.gt(0);
    this.note(coin, NOTHING.sub(amount), { type: TRANSFER, subType: isIn ? subTypes.out : subTypes.in });
    this.note(coin, amount, { type: TRANSFER, subType: isIn ? subTypes.in : subTypes.out, position });
    this.move(coin, () => {
      if (isIn) this.pay(coin, amount, () => this.ledger.hold(this.owner, coin, amount));
      else this.ledger.release(this.owner, coin, amount.abs());
    });
    position.margin = position.margin.add(amount);
  }

  /** Reduces the money that was given to trade with to what losses have left of it. */
  fitGrant(coin: string): void {
    const left = SafeDecimal.max(0, this.total(coin).sub(this.debt(coin)));
    if (this.granted(coin).gt(left)) this.grants.set(coin, left);
  }

  /** Deletes a debt when nothing is left that could pay it: the house bears it. */
  remedy(coin: string): void {
    const debt = this.debt(coin);
    if (debt.isZero()) return;
    this.debts.delete(coin);
    this.note(coin, debt, { type: REMEDY });
  }

  /** Part of the account's money that was only given to trade with. */
  granted(coin: string): SafeDecimal {
    return this.grants.get(coin) ?? NOTHING;
  }

  grant(coin: string, amount: SafeDecimal): void {
    this.grants.set(coin, this.granted(coin).add(amount));
    this.note(coin, amount, { type: FuturesCashflowType.TRIAL_FUND });
    this.onPayment(coin, amount);
    this.move(coin, () => {
      if (amount.gt(0)) this.ledger.move(HOUSE, this.owner, coin, amount);
      else this.pay(coin, amount.abs(), () => this.ledger.move(this.owner, HOUSE, coin, amount.abs()));
    });
  }

  private note(coin: string, amount: SafeDecimal, reason: Reason): void {
    if (amount.isZero()) return;
    this.cashflows.push({ id: this.cashflows.length + 1, coin, amount, at: this.clock.now(), ...reason });
  }

  /** Pays an amount. Where less is free, the house lends the rest. */
  private pay(coin: string, amount: SafeDecimal, run: () => void): void {
    const missing = amount.sub(this.free(coin));
    if (missing.gt(0)) {
      this.ledger.move(HOUSE, this.owner, coin, missing);
      this.debts.set(coin, this.debt(coin).add(missing));
    }
    run();
  }

  private move(coin: string, run: () => void): void {
    this.isMoving = true;
    try {
      run();
      const back = SafeDecimal.min(this.debt(coin), this.free(coin));
      if (back.gt(0)) {
        this.ledger.move(this.owner, HOUSE, coin, back);
        this.debts.set(coin, this.debt(coin).sub(back));
      }
    } finally {
      this.isMoving = false;
      this.totals.set(coin, this.total(coin));
    }
  }
}
