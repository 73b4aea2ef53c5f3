import { useEffect, useMemo, useState } from 'react';
import {
  catchError,
  defer,
  distinctUntilChanged,
  EMPTY,
  exhaustMap,
  filter,
  map,
  merge,
  NEVER,
  type Observable,
  Subject,
  tap,
  throttleTime,
  timer,
} from 'rxjs';
import { useLatest } from '../../common/streamHooks';
import type { MartingaleRound } from '../../trade/api/martingaleRounds';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { type RoundFigures, readRound } from './round';
import { crossedOrder } from './roundHeader';

export interface CurrentRound {
  /** Current round; absent when the bot has none. */
  round?: MartingaleRound;
  figures: RoundFigures;
}

const READ_EVERY = 5000;
const READ_AT_MOST_EVERY = 1000;

/**
 * Reads the current round again and again, and once more as soon as the price has gone beyond one of its orders. A
 * failed reading is left out, and no reading is cancelled by the next one.
 */
export const followRound = (
  read: () => Observable<MartingaleRound | undefined>,
  prices: Observable<number | undefined>,
  changes: Observable<unknown> = NEVER,
): Observable<CurrentRound> =>
  defer(() => {
    let figures = readRound(undefined);
    const crossings = prices.pipe(
      map((price) => crossedOrder(figures, price)?.price),
      distinctUntilChanged(),
      filter((order) => order !== undefined),
    );
    const wishes = merge(crossings, changes).pipe(
      throttleTime(READ_AT_MOST_EVERY, undefined, { leading: true, trailing: true }),
    );
    return merge(timer(0, READ_EVERY), wishes).pipe(
      exhaustMap(() => read().pipe(catchError(() => EMPTY))),
      map((round) => {
        figures = readRound(round);
        return { round, figures };
      }),
    );
  });

interface RoundQuery {
  tradeAPI: TradeAPI;
  orderId: string;
  /** False for a stopped bot, which has no round. */
  isRunning: boolean;
  currentPrice?: number;
  /** Emits when the bot has changed. */
  changes?: Observable<unknown>;
}

/** Current round of a bot, or the reason why it isn't known. The round is asked for again all the same. */
export function useCurrentRound(query: RoundQuery) {
  const { tradeAPI, orderId, isRunning, currentPrice, changes } = query;
  const [prices] = useState(() => new Subject<number | undefined>());
  const [failure, setFailure] = useState<unknown>();
  const rounds = useMemo(() => {
    const read = () => tradeAPI.queryMTGCurrentRound(orderId).pipe(tap({ error: setFailure }));
    return isRunning ? followRound(read, prices, changes) : undefined;
  }, [tradeAPI, orderId, isRunning, prices, changes]);
  useEffect(() => prices.next(currentPrice), [prices, currentPrice]);
  return { data: useLatest(rounds, orderId), failure, reload: () => setFailure(undefined) };
}
