import { catchError, EMPTY, filter, firstValueFrom, mergeMap, type Observable, take, takeUntil, timer } from 'rxjs';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';

const ASK_EVERY = 1000;
/**
 * Longest time that the user waits for an order to end (ms). After that the order still goes on, and the history tells
 * how it ended.
 */
const USUAL_WAIT = 10_000;

/**
 * Places an order that converts coins in one step, once, and waits until it has ended. Nothing if it is still on its
 * way after `longest` ms, or if it has no id to ask for. Fails when the order's request fails: `isOutcomeUnknown` tells
 * whether the order may have been placed all the same.
 */
export async function placeAndFollow<T extends { status: string }>(
  place: Observable<string>,
  read: (orderId: string) => Observable<readonly T[]>,
  longest = USUAL_WAIT,
): Promise<T | undefined> {
  const id = await firstValueFrom(place);
  // The coins that the user pays have left the balance by now; those that they get arrive at the end.
  BalanceProvider.instance.notifyRefreshBalance();
  // Asked about no order, the service could tell of an older one.
  if (!id) return undefined;
  // The order's state is asked for again and again. A request that fails says nothing about the order, and one without
  // an answer doesn't hold up the next.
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
