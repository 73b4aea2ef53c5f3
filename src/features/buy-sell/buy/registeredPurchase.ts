import { catchError, defer, EMPTY, filter, map, type Observable, of, repeat, switchMap, take, timer } from 'rxjs';
import type { LeftPayment } from '@/features/cards';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { once } from '@/lib/common/request';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { PaymentMethodChannel, TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';

/** How a purchase stands: `amount` is what came of the coin. */
export interface PurchaseState {
  status: string;
  amount?: string;
}

/** Asks how one purchase stands. */
type Ask = () => Observable<PurchaseState>;

/** Whether the service took a purchase. */
type Registration = Ask | 'refused' | 'unknown';

/** The payment that each purchase belongs to, as far as that is known: another one for the same coin isn't taken for it. */
const owners = new Map<string, string>();

/** Names the coin that a payment by card is for. The service buys it once the dollars are there. */
export const registerPurchase = (api: TradeAPI, deposit_order_id: string, coin: string): Observable<string> =>
  api.fiatBuyCrypto({ deposit_order_id, coin, channel: 'checkout' }).pipe(
    map((orderId) => {
      owners.set(orderId, deposit_order_id);
      return orderId;
    }),
  );

/** Clocks differ a little. */
const SPARE = 60_000;
const AGAIN_AFTER = 5000;

const ASK_EVERY = 2000;
const ASK_LATE_EVERY = 15_000;
const OFTEN = 30;

/** However long that takes: often at first, and seldom later. What isn't answered is asked again. */
const whenEnded = (ask: Ask): Observable<PurchaseState> =>
  defer(ask).pipe(
    catchError(() => EMPTY),
    repeat({ delay: (count) => timer(count < OFTEN ? ASK_EVERY : ASK_LATE_EVERY) }),
    filter(({ status }) => status !== TBuyCryptoOrderStatus.PENDING),
    take(1),
  );

/**
 * Sees a purchase through for whose payment nobody waits, and tells how it has ended: nothing when that can't be told.
 * It is registered at once, so that the service buys the coin whatever becomes of this app.
 */
export function seePurchaseThrough(
  api: TradeAPI,
  { id, since, coin }: LeftPayment & { coin: string },
  whenPaid: Observable<void>,
): Observable<PurchaseState | undefined> {
  const register = (): Observable<Registration> =>
    registerPurchase(api, id, coin).pipe(
      map((orderId) => () => api.getFiatBuyCryptoStatus(orderId)),
      catchError((failure) => of(isOutcomeUnknown(failure) ? ('unknown' as const) : ('refused' as const))),
    );
  const find = (): Observable<Ask | undefined> =>
    requestWithRetry(api.getBuyCryptoOrderHistory, { name: 'purchases' }).pipe(
      map((orders) => {
        // The newest come first. Its own is the first one since: a later payment has one too.
        const order = orders.findLast(
          ({ order_id, buy_coin, channel, create_time = 0 }) =>
            buy_coin === coin &&
            channel === PaymentMethodChannel.BALANCE_CARD_CHECKOUT &&
            create_time >= since - SPARE &&
            (owners.get(order_id) ?? id) === id,
        );
        if (!order) return undefined;
        owners.set(order.order_id, id);
        return () =>
          api
            .getBuyCryptoOrderStatus(order.order_id)
            .pipe(map(([{ status, buy_amount: amount } = order]) => ({ status, amount })));
      }),
    );
  const registerAgain = () => register().pipe(switchMap((registration) => settle(registration, true)));
  /** Until the service has it. What is refused a second time may have arrived at the first, so the history tells. */
  const settle = (registration: Registration, isSecond: boolean): Observable<Ask | undefined> => {
    if (typeof registration === 'function') return of(registration);
    if (registration === 'refused' && !isSecond) return registerAgain();
    return find().pipe(
      switchMap((ask) => {
        if (ask || registration === 'refused') return of(ask);
        return timer(isSecond ? AGAIN_AFTER : 0).pipe(switchMap(registerAgain));
      }),
    );
  };
  return defer(() => {
    const first = register().pipe(once());
    first.subscribe();
    return whenPaid.pipe(
      switchMap(() => first),
      switchMap((registration) => settle(registration, false)),
      switchMap((ask) => (ask ? whenEnded(ask) : of(undefined))),
    );
  });
}
