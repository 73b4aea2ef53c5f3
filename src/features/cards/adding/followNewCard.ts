import { exhaustMap, first, firstValueFrom, map, takeUntil, timer } from 'rxjs';
import { requestCard } from '@/lib/trade/cards';
import type { CardState } from '@/lib/trade/wireCards';

const ASK_EVERY = 2000;
/** A review can take days. */
const PATIENCE = 20_000;

/** What the review of a new card has come to: still "PENDING" where that takes longer, or nobody answers. */
export const firstStateOf = (cardId: string): Promise<CardState> =>
  firstValueFrom(
    timer(0, ASK_EVERY).pipe(
      exhaustMap(() => requestCard(cardId)),
      map(({ status = 'PENDING' }) => status),
      takeUntil(timer(PATIENCE)),
      first((status) => status !== 'PENDING', 'PENDING' as const),
    ),
  ).catch(() => 'PENDING');
