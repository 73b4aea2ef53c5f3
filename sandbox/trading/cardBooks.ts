import { DAY, MINUTE } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { CardProcessor, CardStep, WireCard } from '@/lib/trade/wireCards';
import type { WireCardDeposit } from '@/lib/trade/wireDollars';
import type { Clock } from '../clock';
import { randomText } from '../signIns';
import { type DollarBooks, HELD_FOR_MS } from './dollarBooks';

const REVIEW_MS = 3000;
const CHECK_MS = 10_000;
const CHARGE_MS = 3000;
/** Duration of a slow review or payment: longer than the app waits. */
const LONG_MS = 10 * MINUTE;
/** Time that the user has to confirm a payment at the bank. Then it fails. */
const CONFIRM_MS = 15 * MINUTE;
const FEE = new SafeDecimal('0.025');
/** US dollars that a user's cards may pay in a day. */
const DAILY_QUOTA = '10000';

/** Possible results of the review of a new card. */
export const REVIEW_ENDS = ['accepted', 'verify', 'refused', 'waits'] as const;
export type ReviewEnd = (typeof REVIEW_ENDS)[number];
export const CHARGE_ENDS = ['succeeds', 'refused', 'waits'] as const;
export type ChargeEnd = (typeof CHARGE_ENDS)[number];

export interface Card extends WireCard {
  readonly userId: string;
  /** Security code. Only test cards are kept here, and the payment vendor knows their numbers. */
  readonly cvv: string;
}

export interface ChargePlan {
  /** Whether answers about the payment leave out `payment_info`. */
  readonly isTerse: boolean;
  readonly step: CardStep;
  readonly end: ChargeEnd;
  readonly reason: string;
}

export interface Charge extends WireCardDeposit {
  readonly userId: string;
  readonly plan: ChargePlan;
  /** Identifies the payment in the address of the bank's page. */
  readonly secret: string;
  /** Called when the payment ends, with the dollars that have arrived; without an amount if it failed. */
  onEnd?: (arrived?: SafeDecimal) => void;
}

/** US dollars that a payment brings, less its fee. */
export const arrivedOf = ({ payment_info: { amount, fee_amount = '0' } }: Charge): SafeDecimal =>
  new SafeDecimal(amount).sub(fee_amount);

const booksOfDollars = new WeakMap<DollarBooks, CardBooks>();
/** The `CardBooks` whose payments arrive in these `DollarBooks`. */
export const cardBooksOf = (dollars: DollarBooks): CardBooks | undefined => booksOfDollars.get(dollars);

interface NewCard {
  userId: string;
  number: string;
  cvv: string;
  channel: CardProcessor;
}

/** Debit cards and the US dollars that they pay in. All lists have the newest entry first. */
export class CardBooks {
  readonly cards: Card[] = [];
  readonly charges: Charge[] = [];
  /** Daily quota in US dollars by user id, for users whose quota isn't the usual one. */
  readonly quotas = new Map<string, string>();

  constructor(
    private readonly clock: Clock,
    private readonly dollars: DollarBooks,
  ) {
    booksOfDollars.set(dollars, this);
  }

  add({ userId, number, cvv, channel }: NewCard, end: ReviewEnd, reason = ''): Card {
    const card: Card = {
      userId,
      cvv,
      id: this.dollars.newId('card'),
      status: 'PENDING',
      verify_status: 'NOT_STARTED',
      channel,
      card_info: {
        last4: number.slice(-4),
        network: number.startsWith('4') ? 'VISA' : 'MASTERCARD',
        funding_type: 'DEBIT',
      },
    };
    this.cards.unshift(card);
    this.clock.after(end === 'waits' ? LONG_MS : REVIEW_MS, () => {
      if (end === 'refused') Object.assign(card, { status: 'FAILD', fail_reason: reason || 'CARD_INVALID' });
      else card.status = end === 'verify' ? 'VERIFY_REQUIRED' : 'SUCCESS';
    });
    return card;
  }

  /** Begins the review of a card's photos. */
  check(card: Card): void {
    card.verify_status = 'PENDING';
    this.clock.after(CHECK_MS, () => {
      if (card.verify_status === 'PENDING') Object.assign(card, { verify_status: 'VERIFIED', status: 'SUCCESS' });
    });
  }

  /** US dollars that the user's cards may still pay: payments of the last 24 hours count. */
  quotaLeft(userId: string): SafeDecimal {
    const dayAgo = this.clock.now() - DAY;
    const paid = this.charges
      .filter((charge) => charge.userId === userId && charge.create_time > dayAgo && charge.status !== 'FAILED')
      .map(({ payment_info: { amount } }) => amount);
    return SafeDecimal.max(0, new SafeDecimal(this.quotas.get(userId) ?? DAILY_QUOTA).sub(SafeDecimal.sum(paid)));
  }

  remove(card: Card): void {
    this.cards.splice(this.cards.indexOf(card), 1);
  }

  charge(card: Card, amount: SafeDecimal, cvv: boolean, plan: ChargePlan): Charge {
    const now = this.clock.now();
    const fee = amount.mul(FEE).toDecimalPlaces(2, SafeDecimal.ROUND_HALF_UP);
    const charge: Charge = {
      userId: card.userId,
      plan,
      secret: randomText(),
      id: this.dollars.newId('cd'),
      create_time: now,
      update_time: now,
      status: 'PENDING',
      payment_info: {
        account_no: `***${card.card_info.last4}`,
        amount: amount.toString(),
        fee_amount: fee.toString(),
        currency: 'USD',
      },
    };
    this.charges.unshift(charge);
    this.tell(charge);
    if (!cvv) this.clock.after(CHARGE_MS, () => this.end(charge, 'CARD_CVV_INVALID'));
    else if (plan.step === 'cvv_required') this.settle(charge);
    else this.clock.after(CONFIRM_MS, () => this.end(charge, 'THREE_D_SECURE_ACTION_EXPIRED'));
    return charge;
  }

  /** Ends the bank's check of a payment: a confirmed one goes on, any other fails. */
  answer(charge: Charge, isConfirmed: boolean): void {
    if (isConfirmed) this.settle(charge);
    else this.end(charge, 'THREE_D_SECURE_FAILURE');
  }

  private settle(charge: Charge): void {
    const { end, reason } = charge.plan;
    this.clock.after(end === 'waits' ? LONG_MS : CHARGE_MS, () =>
      this.end(charge, end === 'refused' ? reason || 'PAYMENT_DENIED' : undefined),
    );
  }

  private end(charge: Charge, fail_reason?: string): void {
    if (charge.status !== 'PENDING') return;
    const now = this.clock.now();
    if (fail_reason) Object.assign(charge, { status: 'FAILED', fail_reason, update_time: now });
    else {
      Object.assign(charge, { status: 'SUCCESS', update_time: now, withdrawable_time: now + HELD_FOR_MS.card });
      const { amount, fee_amount = '0' } = charge.payment_info;
      this.dollars.bringIn(charge.userId, new SafeDecimal(amount), new SafeDecimal(fee_amount), 'card');
    }
    this.tell(charge);
    charge.onEnd?.(fail_reason ? undefined : arrivedOf(charge));
  }

  private tell({ userId, id: order_id, status, payment_info: { amount } }: Charge): void {
    this.dollars.tell({ userId, order_id, amount, type: 'DEPOSIT', isDone: status === 'SUCCESS' });
  }
}
