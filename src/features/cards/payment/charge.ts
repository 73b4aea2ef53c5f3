import {
  catchError,
  defer,
  firstValueFrom,
  map,
  type Observable,
  of,
  repeat,
  switchMap,
  takeWhile,
  timeout,
  timer,
} from 'rxjs';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { digestOf } from '@/lib/common/digest';
import { type CardCharge, type ChargeOrder, type DebitCard, requestCardKey, requestCharge } from '@/lib/trade/cards';
import type { CardEncryptor } from '@/platform/cardEncryptor';
import { sealFor } from '../seal';

interface Order {
  card: DebitCard;
  amount: string;
  cvv: string;
}

/**
 * Makes the order for a card payment. The card's security code goes along encrypted, or as a digest for `CHECKOUT`.
 * Nothing is charged yet.
 */
export async function sealOrder({ card, amount, cvv }: Order, encrypt: CardEncryptor['encrypt']): Promise<ChargeOrder> {
  const channel = card.channel ?? 'CHECKOUT';
  const key = await firstValueFrom(requestCardKey(channel));
  const data = { cvv };
  const encrypted_data = channel === 'CIRCLE' ? await sealFor(key, data, encrypt) : digestOf(JSON.stringify(data));
  return { public_key_id: key.key_id, card_id: card.id, encrypted_data, amount, currency: 'USD' };
}

/**
 * State of a payment, as far as it is known. After "unknown" the payment may still go through. `isAnswered`: the card
 * service has just said that the payment is under way; without an answer it may have ended.
 */
export type ChargeProgress = { state: 'pending' | 'unknown'; bankPage?: string; isAnswered?: boolean } | ChargeEnd;
export interface ChargeEnd {
  state: 'paid' | 'failed';
  charge: CardCharge;
}

const ASK_EVERY = 2000;
/** Time between two requests (ms) once a payment counts as "unknown": the user no longer waits for it. */
const ASK_LATE_EVERY = 15_000;
const ANSWER_WITHIN = 10_000;
/** After this time (ms), a payment counts as "unknown". Processors need a few seconds. */
const PATIENCE = 20_000;
/**
 * After this time without an answer (ms), a payment that the user has to confirm at their bank counts as "unknown".
 * They need their phone for that, and a code from the bank.
 */
const BANK_PATIENCE = 900_000;

/**
 * Follows a payment to its end, however long that takes. Callers who don't want to wait longer than "unknown"
 * unsubscribe then. A request without an answer says nothing about the payment, so the requests go on. `isOld` asks at
 * once, for a payment that may have ended since the user left it.
 */
export const followCharge = (
  { id, action_type }: Pick<CardCharge, 'id' | 'action_type'>,
  isOld = false,
): Observable<ChargeProgress> =>
  defer(() => {
    const began = Date.now();
    let heardAt = began;
    let bankPage: string | undefined;
    let isLate = false;
    let isFirst = isOld;
    const wait = () => {
      if (isLate) return ASK_LATE_EVERY;
      const pause = isFirst ? 0 : ASK_EVERY;
      isFirst = false;
      return pause;
    };
    const judge = (charge: CardCharge | undefined): ChargeProgress => {
      const time = Date.now();
      if (charge?.status === 'SUCCESS') return { state: 'paid', charge };
      if (charge?.status === 'FAILED') return { state: 'failed', charge };
      if (charge && action_type === 'three_d_secure_required') {
        bankPage = charge.payment_info?.required_action?.redirect_url || bankPage;
      }
      isLate = bankPage ? time - heardAt > BANK_PATIENCE : time - began > PATIENCE;
      if (charge) heardAt = time;
      return { state: isLate ? 'unknown' : 'pending', bankPage, isAnswered: charge !== undefined };
    };
    const question = defer(() => timer(wait())).pipe(
      switchMap(() =>
        requestCharge(id).pipe(
          timeout({ first: ANSWER_WITHIN }),
          catchError(() => of(undefined)),
        ),
      ),
      map(judge),
    );
    return question.pipe(
      repeat(),
      takeWhile(({ state }) => state === 'pending' || state === 'unknown', true),
    );
  });

export const reportEnd = ({ state, charge }: ChargeEnd): void =>
  void ReportManager.report(AppReportEventName.deposit_fiat_result, {
    channel: 'debit',
    result: state === 'paid' ? 'success' : 'fail',
    failed_reason: charge.fail_reason,
  });
