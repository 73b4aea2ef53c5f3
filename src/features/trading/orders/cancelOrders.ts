import { catchError, concatMap, firstValueFrom, from, map, type Observable, of, toArray } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { changeMade } from '@/lib/common/lostOutcome';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { parseOrderCancelError } from '@/lib/trade/serverErrors/transferErrors';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';

/** How long a failure is shown (ms): the user must have time to read why an order is still there. */
const FAILURE_TIME = 4000;

/**
 * Cancels orders one after another, and answers the failures. An order that has just been filled doesn't keep the
 * others from being canceled.
 */
const cancelEach = (orders: readonly SpotOrder[], api: TradeAPI): Observable<unknown[]> =>
  from(orders).pipe(
    concatMap((order) =>
      api.cancelOrderObservable(order).pipe(
        map(() => undefined),
        catchError((failure: unknown) => of(failure)),
      ),
    ),
    toArray(),
    map((answers) => answers.filter((answer) => answer !== undefined)),
  );

/** Asks whether the orders are to be canceled, and does it. The list of orders follows the exchange by itself. */
export async function cancelOrders(
  orders: readonly SpotOrder[],
  question: string,
  api: TradeAPI,
  $st: Translate,
): Promise<void> {
  const answer = await firstValueFrom(
    NormalAlert({
      title: $st('trading_confirmation', { count: orders.length }),
      content: question,
      leftText: $st('manual_keep_orders'),
      rightText: $st('manual_cancel_orders', { count: orders.length }),
    }),
  );
  if (answer === 'left') return;
  const failures = await firstValueFrom(ProgressHud.during(cancelEach(orders, api)));
  changeMade.next();
  const [failure] = failures;
  if (failures.some(isOutcomeUnknown)) tellOutcomeUnknown({ text: $st('manual_cancel_unknown') });
  else if (failure) toast(parseOrderCancelError(failure, $st), FAILURE_TIME);
  else toast($st('order_cancel_success_title'));
}
