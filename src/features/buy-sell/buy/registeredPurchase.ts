import {
  catchError,
  defaultIfEmpty,
  defer,
  EMPTY,
  filter,
  from,
  map,
  type Observable,
  of,
  repeat,
  switchMap,
  take,
  timer,
} from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { type CardPayment, type NamedPayment, notePayment, paymentsOf } from '@/features/cards';
import { isUnanswered } from '@/lib/common/failure';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { now } from '@/lib/common/serverTime';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';
import { isInTime, purchaseOf } from './registration';

/** How a purchase has ended: `amount` is what came of the coin. One that was never made has failed. */
export interface PurchaseEnd {
  status: string;
  amount?: string;
}

/** A purchase that the service has, or how one registration went. */
type Outcome = { purchaseId: string } | 'refused' | 'unknown' | 'givenUp';

/** Until then a registration without an answer may still be on its way. */
const ARRIVES_WITHIN = 5000;
/** The service can hear of a payment a moment after the card's own. */
const MOST_REFUSALS = 2;

const ASK_EVERY = 2000;
const ASK_LATE_EVERY = 15_000;
const OFTEN = 30;

/**
 * Sees the purchase of a coin through that a payment by card pays for, and tells how it has ended. It isn't registered before
 * `whenPaid` speaks: the service would buy the coin whenever the card pays, also days later. Where that ends without a word,
 * the card hasn't paid, and nothing is left to buy: the purchase is registered for its history alone.
 */
export function seePurchaseThrough(
  api: TradeAPI,
  payment: NamedPayment,
  whenPaid: Observable<unknown>,
): Observable<PurchaseEnd> {
  const { id, coin = '', userId } = payment;
  // A device that can't store anything still knows it as long as the app runs.
  let known: CardPayment = payment;
  const note = async (news: Partial<CardPayment> = {}): Promise<CardPayment> => {
    known = { ...known, ...(await notePayment(payment, news)) };
    return known;
  };
  const named = (purchaseId: string) => note({ purchaseId }).then(() => ({ purchaseId }));

  const register = (): Observable<Outcome> =>
    from(note({ sentAt: now() })).pipe(
      untilSignOut(),
      switchMap(() => api.fiatBuyCrypto({ deposit_order_id: id, coin, channel: 'checkout' })),
      switchMap(named),
      catchError((failure) => of(isUnanswered(failure) ? ('unknown' as const) : ('refused' as const))),
    );

  const find = () =>
    requestWithRetry(api.getBuyCryptoOrderHistory, { name: 'purchases' }).pipe(
      switchMap(async (purchases) => purchaseOf(await note(), await paymentsOf(userId), purchases)),
    );

  const look = (sentAt: number, isRefused: boolean): Observable<string | undefined> =>
    find().pipe(
      switchMap((purchaseId) => {
        const wait = sentAt + ARRIVES_WITHIN - now();
        return purchaseId || isRefused || wait <= 0 ? of(purchaseId) : timer(wait).pipe(switchMap(find));
      }),
    );

  /**
   * Registers the purchase, unless the service has it already: it may buy the coin once more each time. What has left without
   * an answer is looked for in the history first.
   */
  const attempt = (refusals = 0): Observable<Outcome> =>
    defer(() => note()).pipe(
      switchMap(({ purchaseId, sentAt }): Observable<Outcome> => {
        if (purchaseId !== undefined) return of({ purchaseId });
        const send = () => (refusals < MOST_REFUSALS && isInTime(payment, now()) ? register() : of('givenUp' as const));
        if (sentAt === undefined) return send();
        return look(sentAt, refusals > 0).pipe(switchMap((found) => (found ? named(found) : send())));
      }),
    );

  const settle = (outcome: Outcome, refusals = 0): Observable<string | undefined> => {
    if (typeof outcome === 'object') return of(outcome.purchaseId);
    if (outcome === 'givenUp') return of(undefined);
    const counted = outcome === 'refused' ? refusals + 1 : refusals;
    return attempt(counted).pipe(switchMap((next) => settle(next, counted)));
  };

  /** However long that takes: often at first, and seldom later. What isn't answered is asked again. */
  const whenEnded = (purchaseId: string): Observable<PurchaseEnd> =>
    defer(() => api.getFiatBuyCryptoStatus(purchaseId)).pipe(
      catchError(() => EMPTY),
      repeat({ delay: (count) => timer(count < OFTEN ? ASK_EVERY : ASK_LATE_EVERY) }),
      filter(({ status }) => status !== TBuyCryptoOrderStatus.PENDING),
      take(1),
    );

  return whenPaid.pipe(
    map(() => true),
    defaultIfEmpty(false),
    switchMap((isPaid) => attempt().pipe(filter(() => isPaid))),
    switchMap((outcome) => settle(outcome)),
    switchMap((purchaseId) => (purchaseId ? whenEnded(purchaseId) : of({ status: TBuyCryptoOrderStatus.FAIL }))),
  );
}
