import { filter, interval, type Observable, tap } from 'rxjs';
import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';

const ASK_EVERY = 3000;

/** Current orders of one history. They are read again and again as long as one of them is under way. */
export const useOrderHistory = <T extends { status: string }>(name: string, read: () => Observable<readonly T[]>) =>
  useOwnLive(['one-step orders', name], (reloads) => {
    let isPending = false;
    return followByReading({
      name: 'one-step orders',
      read: () =>
        read().pipe(
          tap((orders) => {
            isPending = orders.some(({ status }) => status === TBuyCryptoOrderStatus.PENDING);
          }),
        ),
      news: interval(ASK_EVERY).pipe(filter(() => isPending)),
      gaps: outcomeLost,
      reloads,
    });
  });
