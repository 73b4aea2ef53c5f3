import { filter, interval, map, tap } from 'rxjs';
import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { type DebitCard, requestCards } from '@/lib/trade/cards';

const REVIEW_EVERY = 4000;

const isUnderReview = ({ status, verify_status }: DebitCard): boolean =>
  status === 'PENDING' || (status === 'VERIFY_REQUIRED' && verify_status === 'PENDING');

/** The user's debit cards. As long as one is under review, its state is asked for every few seconds. */
export const useDebitCards = () =>
  useOwnLive('debit cards', (reloads) => {
    let isWaiting = false;
    return followByReading({
      name: 'debit cards',
      read: () =>
        requestCards().pipe(
          tap((cards) => {
            isWaiting = cards.some(isUnderReview);
          }),
        ),
      news: interval(REVIEW_EVERY).pipe(
        filter(() => isWaiting),
        map(() => undefined),
      ),
      reloads,
    });
  });
