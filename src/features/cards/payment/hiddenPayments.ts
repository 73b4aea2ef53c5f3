import {
  AsyncSubject,
  defer,
  EMPTY,
  filter,
  map,
  type Observable,
  of,
  repeat,
  switchMap,
  take,
  tap,
  timer,
} from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { $st } from '@/core/i18n/translate';
import { MINUTE } from '@/lib/common/durations';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { dollarHistory } from '@/lib/trade/api/dollarHistory';
import type { USDHistoryRecord } from '@/lib/trade/dollarMoves';
import { followCharge, reportEnd } from './charge';
import { madeOf } from './lostAnswers';
import type { CardPurpose } from './purpose';
import { arrivalText, type CardReceipt, receiptOf } from './receipt';
import { type CardPayment, notePayment, paymentsOf } from './storedPayments';
import { tellPayment } from './tellPayment';

/** An order that the card service hasn't got by then never arrived. Clocks differ by less. */
const ARRIVES_WITHIN = MINUTE;
const LOOK_EVERY = 3000;
/** What has ended is told by then. */
const SOON = 1000;

/** The payment that an order without an answer has become, among a user's deposits by card. */
export function chargeOf(
  payment: CardPayment,
  payments: readonly CardPayment[],
  deposits: readonly USDHistoryRecord[],
): string | undefined {
  const unnamed = payments.filter(({ id, isTold }) => id === undefined && !isTold);
  const free = deposits.filter(({ orderId }) => payments.every(({ id }) => id !== orderId));
  const gap = ({ amount, since }: CardPayment, deposit: USDHistoryRecord) => {
    const between = (deposit.time ?? 0) - since;
    return new SafeDecimal(amount).eq(deposit.amount) && Math.abs(between) < ARRIVES_WITHIN ? between : undefined;
  };
  return madeOf(payment, unnamed, free, gap)?.orderId;
}

/** A payment with its name at the card service; nothing if its order never got there. */
const withName = (payment: CardPayment): Observable<CardPayment | undefined> => {
  if (payment.id) return of(payment);
  const look = defer(() => {
    const isLast = now() > payment.since + ARRIVES_WITHIN;
    return requestWithRetry(dollarHistory.card_deposit, { name: 'deposits by card' }).pipe(
      switchMap(async (deposits) => chargeOf(payment, await paymentsOf(payment.userId), deposits)),
      map((id) => ({ id, isLast })),
    );
  });
  return look.pipe(
    repeat({ delay: LOOK_EVERY }),
    filter(({ id, isLast }) => id !== undefined || isLast),
    take(1),
    switchMap(async ({ id }) => (id ? notePayment(payment, { id }) : undefined)),
  );
};

/**
 * Follows a payment that nobody waits for to its end, however long that takes, and tells it; with what the dollars are for,
 * that tells its own. Where an earlier run of the app has left it, people first hear that it goes on.
 */
export function followHiddenPayment(payment: CardPayment, purpose?: CardPurpose, isResumed = false): void {
  let isOver = false;
  const forget = () => void notePayment(payment, { isTold: true });
  const tellEnd = (text: string) => {
    isOver = true;
    void tellPayment(text).then((isTold) => isTold && forget());
  };
  const follow = (named: CardPayment & { id: string }) => {
    const whenPaid = new AsyncSubject<CardReceipt>();
    purpose?.onLeft(named, whenPaid).subscribe(tellEnd);
    if (isResumed) {
      timer(SOON)
        .pipe(untilSignOut())
        .subscribe(() => !isOver && tellPayment($st('card_hidden')));
    }
    return followCharge(named, isResumed).pipe(
      tap((step) => {
        if (!('charge' in step)) return;
        reportEnd(step);
        const receipt = receiptOf(payment.amount, [step.charge]);
        const isPaid = step.state === 'paid';
        if (isPaid) whenPaid.next(receipt);
        whenPaid.complete();
        if (!isPaid || !purpose) tellEnd(isPaid ? arrivalText(receipt, $st) : $st('card_failed'));
      }),
    );
  };
  withName(payment)
    .pipe(
      switchMap((named) => {
        if (named?.id) return follow({ ...named, id: named.id });
        forget();
        return EMPTY;
      }),
      untilSignOut(),
    )
    .subscribe();
}
