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

interface Payment {
  kind: PaymentKind;
  amount: string;
}

/**
 * Has a payment checked, which can take as long as somebody looks at it, and ordered. Nothing is there for whoever has
 * `left` meanwhile: an order that still arrives is canceled.
 */
export async function createPaymentOrder(
  { kind, amount }: Payment,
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
    if (!hasLeft) return order;
    cancelPayment(order.order_id).subscribe({ error: () => {} });
  } finally {
    leaving.unsubscribe();
  }
}
