import { exhaustMap, first, firstValueFrom, map, type Observable, startWith, switchMap, takeUntil, timer } from 'rxjs';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import {
  cancelPayment,
  createAMLTask,
  createPaymentIntent,
  type PaymentCheck,
  type PaymentKind,
  type PaymentOrder,
  queryAMLTask,
} from '@/lib/trade/api/dollarCalls';
import type { RejectTag } from '@/lib/trade/wireDollars';

const ASK_EVERY = 1000;
/** Retries of each request for the state of a payment's check: a lost answer says nothing about the payment. */
const MOST_RETRIES = 5;

/** Thrown if the check against money laundering doesn't let a payment pass. */
export class PaymentRejected {
  constructor(readonly tags: readonly RejectTag[]) {}
}

function refuseRejected(check: PaymentCheck): PaymentCheck {
  if (check.result === 'REJECTED') throw new PaymentRejected(check.rejectTags ?? []);
  return check;
}

const askUntilDecided = (amount: string): Observable<PaymentCheck> =>
  createAMLTask(amount).pipe(
    switchMap((task) =>
      timer(ASK_EVERY, ASK_EVERY).pipe(
        exhaustMap(() =>
          requestWithRetry(() => queryAMLTask(task.id), { name: 'queryAMLTask', maxRetryCount: MOST_RETRIES }),
        ),
        startWith(task),
        map((check) => ({ ...refuseRejected(check), id: task.id })),
      ),
    ),
    first(({ result }) => result === 'PASSED'),
  );

/** Cancels an order that nobody will pay. Without this, the vendor drops the order too, only later. */
export const cancelPaymentOrder = (orderId: string): Promise<unknown> => firstValueFrom(cancelPayment(orderId));

export interface Payment {
  kind: PaymentKind;
  /** US dollars. */
  amount: string;
  /**
   * Creates what the order needs before it is paid, such as the purchase that its dollars are for. If that fails, the
   * order is canceled.
   */
  prepare?: (orderId: string) => Promise<unknown>;
}

/**
 * Has a payment checked and creates its order. The check can take as long as a person needs to look at the payment.
 * Answers nothing if the user has `left` the page meanwhile: an order that still arrives is canceled.
 */
export async function createPaymentOrder(
  { kind, amount, prepare }: Payment,
  left: Observable<unknown>,
): Promise<PaymentOrder | undefined> {
  let hasLeft = false;
  const leaving = left.subscribe(() => {
    hasLeft = true;
  });
  try {
    const check = await firstValueFrom(askUntilDecided(amount).pipe(takeUntil(left)), { defaultValue: undefined });
    if (!check) return;
    const order = await firstValueFrom(createPaymentIntent({ task_id: check.id, amount, type: kind }));
    const cancel = () => void cancelPaymentOrder(order.order_id).catch(() => {});
    try {
      if (!hasLeft) await prepare?.(order.order_id);
    } catch (failure) {
      cancel();
      throw failure;
    }
    if (!hasLeft) return order;
    cancel();
  } finally {
    leaving.unsubscribe();
  }
}
