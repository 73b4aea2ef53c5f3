import { filter, tap, timer } from 'rxjs';
import { stepsOfSignIn } from '@/core/account/signedInUser';
import { $st } from '@/core/i18n/translate';
import { PageFocusManager } from '@/core/PageFocusManager';
import { MINUTE } from '@/lib/common/durations';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { dollarHistory } from '@/lib/trade/api/dollarHistory';
import type { USDHistoryRecord } from '@/lib/trade/dollarMoves';
import { whenStaying } from '@/platform/leaving';
import { type ChargeEnd, type ChargeProgress, followCharge, reportEnd } from './charge';
import { madeOf } from './lostAnswers';
import type { CardPurpose } from './purpose';
import { arrivalText, receiptOf } from './receipt';
import { type CardPayment, notePayment } from './storedPayments';
import { type Notice, tellPayment } from './tellPayment';

/**
 * After this time (ms), a payment that isn't among the deposits never reached the card service. Clocks differ by less.
 */
const ARRIVES_WITHIN = MINUTE;
const LOOK_EVERY = 3000;

/**
 * Finds the payment that an order without an answer has become, among a user's deposits by card, and returns its id.
 */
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

/**
 * Follows a payment to its end, however long that takes, after the user has stopped waiting for it. Tells them how the
 * payment ended, or what `purpose` has made of the dollars. `isFound`: an earlier run of the app, or another tab, has
 * left the payment, so the user first hears that it continues.
 */
export async function followHiddenPayment(payment: CardPayment, purpose?: CardPurpose, isFound = false): Promise<void> {
  const step = stepsOfSignIn();
  const forget = () => notePayment(payment, { isTold: true });

  let { id } = payment;
  while (!id) {
    const isLast = now() > payment.since + ARRIVES_WITHIN;
    const deposits = await step(() => requestWithRetry(dollarHistory.card_deposit, { name: 'deposits by card' }));
    const named = await step(() =>
      notePayment(payment, (known, payments) => ({ id: known.id ?? chargeOf(known, payments, deposits) })),
    );
    id = named.id;
    if (!id && isLast) return void forget();
    if (!id) await step(() => timer(LOOK_EVERY));
  }

  const named = { ...payment, id };
  const isEnd = (progress: ChargeProgress): progress is ChargeEnd => 'charge' in progress;
  let isGreeted = !isFound;
  const greet = (progress: ChargeProgress) => {
    // The user hears that the payment continues only while the app is in front: by the time they come back to the app,
    // the payment could have ended.
    if (isGreeted || isEnd(progress) || !progress.isAnswered || !PageFocusManager.instance.getPageFocusValue()) return;
    isGreeted = true;
    void tellPayment($st('card_hidden'));
  };
  const card = step(() => followCharge(named, isFound).pipe(tap(greet), filter(isEnd))).then((end) => {
    reportEnd(end);
    return end.state === 'paid' ? receiptOf(payment.amount, [end.charge]) : undefined;
  });
  // A payment without a coin is for dollars only, or the user has given up waiting for the coin.
  const ending = named.coin === undefined ? undefined : purpose?.onLeft(named, card, isFound);
  const whenKnown = card.then(async (receipt): Promise<Notice> => {
    if (!receipt) return $st('card_failed');
    const notice = await ending;
    if (notice) return notice;
    purpose?.onKept();
    return arrivalText(receipt, $st);
  });
  // Nobody reads a page that is being left, so the next start tells how the payment ended.
  if (await tellPayment(await whenKnown)) void whenStaying().then(forget);
}
