import { exhaustMap, first, firstValueFrom, map, takeUntil, timer } from 'rxjs';
import { requestCard } from '@/lib/trade/cards';
import type { CardState } from '@/lib/trade/wireCards';

const ASK_EVERY = 2000;
/** How long the app waits for the review of a new card (ms). Some reviews take days. */
const PATIENCE = 20_000;

/** State of a new card after its first review. "PENDING" if the review takes longer, or the service doesn't answer. */
export const firstStateOf = (cardId: string): Promise<CardState> =>
  firstValueFrom(
    timer(0, ASK_EVERY).pipe(
      exhaustMap(() => requestCard(cardId)),
      map(({ status = 'PENDING' }) => status),
      takeUntil(timer(PATIENCE)),
      first((status) => status !== 'PENDING', 'PENDING' as const),
    ),
  ).catch(() => 'PENDING');
