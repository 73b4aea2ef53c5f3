import { DAY, HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireBankPayment, WireDollarWithdrawal, WireWireDeposit } from '@/lib/trade/wireDollars';
import type { Clock } from '../clock';
import globalConfig from '../files/global_config.json';
import { randomText } from '../signIns';
import { OUTSIDE } from './coinWallet';
import type { Ledger } from './ledger';

/** Duration of a payment from a bank account: banks are slow. */
const PAYMENT_MS = 3 * DAY;
const WIRE_MS = HOUR;
const PAYOUT_MS = { ach: 3 * DAY, wire: DAY } as const;
/** Time for which dollars can't be withdrawn, as the bank or the card's owner could still take them back. */
export const HELD_FOR_MS = { bank: 14 * DAY, card: 10 * DAY } as const;
/**
 * Highest sum in US dollars of a user's one-time payments within `MOST_PAID_WITHIN_MS`. The app names the same limit.
 */
const MOST_PAID = new SafeDecimal(globalConfig.dw.d.stripe_ach.limitGroup['0'].frequency_max);
const MOST_PAID_WITHIN_MS = 10 * DAY;
const NONE = new SafeDecimal(0);
export const TEST_BANK = 'First Test Bank ****6789';

/** Possible ends of a payment from a bank account. */
export const PAYMENT_ENDS = ['arrives', 'bounces'] as const;
export type PaymentEnd = (typeof PAYMENT_ENDS)[number];

type Own<T> = T & { readonly userId: string };

/** Payment from a bank account, with the secret that the vendor knows it by. */
export interface BankPayment extends Own<WireBankPayment> {
  readonly secret: string;
  /** Whether the bank has the order. Until then nobody owes anything. */
  isConfirmed: boolean;
  isCanceled: boolean;
  /**
   * Called when the payment ends, with the dollars that have arrived; without an amount if the bank returned the
   * payment or the user canceled it.
   */
  onEnd?: (arrived?: SafeDecimal) => void;
}

/** A deposit or withdrawal of US dollars, as `listeners` hear of it. */
export interface DollarMove {
  readonly userId: string;
  readonly id: string;
  readonly type: 'DEPOSIT' | 'WITHDRAW';
  readonly amount: string;
  readonly isDone: boolean;
  readonly at: number;
}

interface Books {
  readonly clock: Clock;
  readonly ledger: Ledger;
  readonly notePayment: (userId: string, coin: string, amount: SafeDecimal) => void;
}

/** US dollars that come from banks and go there. All lists have the newest entry first. */
export class DollarBooks {
  readonly payments: BankPayment[] = [];
  readonly wires: Own<WireWireDeposit>[] = [];
  readonly withdrawals: Own<WireDollarWithdrawal>[] = [];
  /** All deposits of US dollars, whether from a bank, by wire or by card. */
  readonly arrivals: { readonly userId: string; amount: SafeDecimal; fee: SafeDecimal; at: number }[] = [];
  readonly listeners = new Set<(move: DollarMove) => void>();
  readonly paymentEnds = new Map<string, PaymentEnd>();
  private readonly locks: { readonly userId: string; readonly amount: SafeDecimal; readonly until: number }[] = [];
  private made = 0;

  constructor(private readonly books: Books) {}

  /** US dollars of the user that can't be withdrawn yet. */
  locked(userId: string): SafeDecimal {
    const now = this.books.clock.now();
    return SafeDecimal.sum(
      this.locks.filter((lock) => lock.userId === userId && lock.until > now).map(({ amount }) => amount),
    );
  }

  /** Adds dollars from outside to a balance, less a fee. Those from a `source` can't be withdrawn for a while. */
  bringIn(userId: string, amount: SafeDecimal, fee: SafeDecimal, source?: keyof typeof HELD_FOR_MS): void {
    const { clock, ledger, notePayment } = this.books;
    ledger.move(OUTSIDE, userId, 'USD', amount);
    notePayment(userId, 'USD', amount);
    this.arrivals.unshift({ userId, amount, fee, at: clock.now() });
    if (fee.gt(0)) ledger.takeFee(userId, 'USD', fee);
    if (source) this.locks.push({ userId, amount: amount.sub(fee), until: clock.now() + HELD_FOR_MS[source] });
  }

  openPayment(userId: string, amount: SafeDecimal, fee: SafeDecimal): BankPayment {
    const payment: BankPayment = {
      userId,
      secret: randomText(),
      isConfirmed: false,
      isCanceled: false,
      order_id: this.newId('ach'),
      coin: 'USD',
      amount: amount.toString(),
      fee_amount: fee.toString(),
      transfer_amount: amount.sub(fee).toString(),
      create_time: this.books.clock.now(),
      pay_time: 0,
      status: 'PENDING',
      channel_tag: '',
      err_desc: '',
      need_proof: false,
      proof_img: '',
    };
    this.payments.unshift(payment);
    return payment;
  }

  /** US dollars that the user may still pay from bank accounts in one-time payments. */
  leftToPay(userId: string): SafeDecimal {
    const since = this.books.clock.now() - MOST_PAID_WITHIN_MS;
    return this.payments
      .filter((each) => each.userId === userId && each.isConfirmed && each.create_time > since)
      .filter(({ status }) => status !== 'FAILED')
      .reduce((left, { amount }) => left.sub(amount), MOST_PAID);
  }

  /** Begins a payment that the bank has been told to make. */
  confirmPayment(payment: BankPayment, bank: string): void {
    if (payment.isConfirmed || payment.isCanceled) return;
    Object.assign(payment, { isConfirmed: true, channel_tag: bank });
    this.tellPayment(payment);
    this.books.clock.after(PAYMENT_MS, () => this.endPayment(payment));
  }

  /** Makes a payment end at once: nobody waits three days for it. */
  payAtOnce(userId: string, amount: SafeDecimal): void {
    const payment = this.openPayment(userId, amount, NONE);
    Object.assign(payment, { isConfirmed: true, channel_tag: TEST_BANK });
    this.endPayment(payment);
  }

  private endPayment(payment: BankPayment): void {
    const { userId } = payment;
    const end = this.paymentEnds.get(userId);
    this.paymentEnds.delete(userId);
    if (end === 'bounces') {
      Object.assign(payment, { status: 'FAILED', err_desc: 'Your bank returned the payment.', need_proof: true });
      payment.onEnd?.();
    } else {
      Object.assign(payment, { status: 'SUCCEED', pay_time: this.books.clock.now() });
      this.bringIn(userId, new SafeDecimal(payment.amount), new SafeDecimal(payment.fee_amount), 'bank');
      payment.onEnd?.(new SafeDecimal(payment.transfer_amount));
    }
    this.tellPayment(payment);
  }

  /** Receives a wire that names the user's reference. */
  wire(userId: string, amount: SafeDecimal): void {
    const { clock } = this.books;
    const wire: Own<WireWireDeposit> = {
      userId,
      order_id: this.newId('wire'),
      create_time: clock.now(),
      update_time: clock.now(),
      amount: amount.toString(),
      fee: '0',
      status: 'pending',
      withdrawable_time: clock.now() + WIRE_MS,
    };
    this.wires.unshift(wire);
    const tell = () => this.tell({ ...wire, type: 'DEPOSIT', isDone: wire.status === 'success' });
    tell();
    clock.after(WIRE_MS, () => {
      Object.assign(wire, { status: 'success', update_time: clock.now() });
      this.bringIn(userId, amount, NONE);
      tell();
    });
  }

  /** Begins a withdrawal. The dollars are held until the bank has them, or they come back. */
  withdraw(userId: string, type: 'ach' | 'wire', amount: SafeDecimal, fee: SafeDecimal): Own<WireDollarWithdrawal> {
    const { clock, ledger } = this.books;
    ledger.hold(userId, 'USD', amount);
    const withdrawal: Own<WireDollarWithdrawal> = {
      userId,
      order_id: this.newId('out'),
      create_time: clock.now(),
      update_time: clock.now(),
      amount: amount.toString(),
      fee: fee.toString(),
      status: 'pending',
      transfer_type: type,
      approval_reason: '',
    };
    this.withdrawals.unshift(withdrawal);
    this.tellWithdrawal(withdrawal);
    clock.after(PAYOUT_MS[type], () => this.endWithdrawal(withdrawal));
    return withdrawal;
  }

  /** Ends a withdrawal. With a reason it has failed, and the dollars come back. */
  endWithdrawal(withdrawal: Own<WireDollarWithdrawal>, reason = ''): void {
    if (withdrawal.status !== 'pending') return;
    const { clock, ledger, notePayment } = this.books;
    const { userId } = withdrawal;
    const [amount, fee] = [new SafeDecimal(withdrawal.amount), new SafeDecimal(withdrawal.fee)];
    ledger.release(userId, 'USD', amount);
    if (!reason) {
      ledger.takeFee(userId, 'USD', fee);
      ledger.move(userId, OUTSIDE, 'USD', amount.sub(fee));
      notePayment(userId, 'USD', NONE.sub(amount));
    }
    const status = reason ? 'failed' : 'success';
    Object.assign(withdrawal, { status, approval_reason: reason, update_time: clock.now() });
    this.tellWithdrawal(withdrawal);
  }

  private tellPayment(payment: BankPayment): void {
    this.tell({ ...payment, type: 'DEPOSIT', isDone: payment.status === 'SUCCEED' });
  }

  private tellWithdrawal(withdrawal: Own<WireDollarWithdrawal>): void {
    this.tell({ ...withdrawal, type: 'WITHDRAW', isDone: withdrawal.status === 'success' });
  }

  /** Tells `listeners` of a deposit or withdrawal. */
  tell(move: Own<{ order_id: string; amount: string } & Pick<DollarMove, 'type' | 'isDone'>>): void {
    const { userId, order_id: id, amount, type, isDone } = move;
    for (const tell of this.listeners) tell({ userId, id, type, amount, isDone, at: this.books.clock.now() });
  }

  newId(kind: string): string {
    return `${kind}${++this.made}`;
  }
}
