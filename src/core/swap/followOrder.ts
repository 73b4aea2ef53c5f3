import { catchError, EMPTY, filter, firstValueFrom, mergeMap, type Observable, take, takeUntil, timer } from 'rxjs';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';

const ASK_EVERY = 1000;
/** Nobody waits longer in front of an order. It goes on all the same, and its history tells how it ends. */
const USUAL_WAIT = 10_000;

/**
 * Places an order that changes coins in one step, once, and waits until it has ended; nothing when it is still under way
 * after `longest`. Fails as the order's own request does: whether it was placed, `isOutcomeUnknown` tells.
 */
export async function placeAndFollow<T extends { status: string }>(
  place: Observable<string>,
  read: (orderId: string) => Observable<readonly T[]>,
  longest = USUAL_WAIT,
): Promise<T | undefined> {
  const id = await firstValueFrom(place);
  // What is paid has left the balance, and what comes for it arrives at the end.
  BalanceProvider.instance.notifyRefreshBalance();
  // A question that fails says nothing about the order, and one without an answer keeps no other from being asked.
  const ended = timer(0, ASK_EVERY).pipe(
    mergeMap(() => read(id).pipe(catchError(() => EMPTY))),
    filter(([order]) => order !== undefined && order.status !== TBuyCryptoOrderStatus.PENDING),
    take(1),
    takeUntil(timer(longest)),
  );
  const [order] = await firstValueFrom(ended, { defaultValue: [] as readonly T[] });
  BalanceProvider.instance.notifyRefreshBalance();
  return order;
}
