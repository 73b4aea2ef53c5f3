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
/** A question that got no answer says nothing about the payment. */
const MOST_RETRIES = 5;

/** The check against money laundering doesn't let a payment pass. */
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

/** Nobody pays it any more. Without it the vendor forgets the order too, only later. */
export const cancelPaymentOrder = (orderId: string): Promise<unknown> => firstValueFrom(cancelPayment(orderId));

export interface Payment {
  kind: PaymentKind;
  /** US dollars. */
  amount: string;
  /** What else the order needs before it is paid, such as the purchase that it is for. Without that it is canceled. */
  prepare?: (orderId: string) => Promise<unknown>;
}

/**
 * Has a payment checked, which can take as long as somebody looks at it, and ordered. Nothing is there for whoever has
 * `left` meanwhile: an order that still arrives is canceled.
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
