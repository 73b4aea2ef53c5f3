import {
  catchError,
  concat,
  defer,
  first,
  ignoreElements,
  map,
  merge,
  type Observable,
  of,
  repeat,
  retry,
  switchMap,
  take,
  tap,
  throwError,
  timer,
} from 'rxjs';
import { signedInUserId, untilSignOut } from '@/core/account/signedInUser';
import { getHostConfig } from '@/core/host/HostConfig';
import { MOVE_PATHS, MoveEnd } from '@/lib/account/wireAccountMove';
import { isOutcomeUnknown, isUnanswered } from '@/lib/common/failure';
import { expecting, recordOf, text } from '@/lib/common/readers';
import { authorized } from '@/lib/trade/api/calls';
import { type AccountMove, forgetMove, noteMove } from './moveUnderWay';

const CHECK_EVERY = 3000;
const AFTER_FAILURE = 1000;
/**
 * Time after which the app gives up (ms), if all checks fail for so long, or report no end of a move whose request was
 * refused.
 */
const PATIENCE = 180_000;
/**
 * Longest time between two failed checks in a row (ms). A longer gap means that the phone slept or its clock was set.
 */
const SLEPT = 60_000;

const readState = recordOf({ status: text, manual_token: text }, 'status');

export const migrateStartApply = (): Observable<unknown> =>
  authorized.post(getHostConfig().botTradeHost + MOVE_PATHS.apply, {});

export const checkMigrateState = () =>
  authorized.get(getHostConfig().botTradeHost + MOVE_PATHS.check).pipe(map(expecting(readState)));

const FAILED = '';
const UNKNOWN = undefined;

/** Token of the moved account, an empty text if the account hasn't moved, or nothing if the outcome isn't known. */
type Outcome = string | typeof UNKNOWN;

/** Ends a move after the service has said that the account stays where it is. */
function stays(): string {
  void forgetMove();
  return FAILED;
}

const apply = (userId: string): Observable<never> =>
  migrateStartApply().pipe(
    tap(() => void noteMove({ userId, isTaken: true })),
    ignoreElements(),
  );

/**
 * Repeats a request for the move that may never have arrived, until the service has answered one. The checks go on
 * meanwhile. A refusal can also come from a move that is under way or done, so it counts only if the checks report no
 * end of the move for long.
 */
const applyAgain = (userId: string): Observable<string> =>
  timer(CHECK_EVERY).pipe(
    switchMap(() => apply(userId)),
    retry({ delay: (failure) => (isUnanswered(failure) ? of(true) : throwError(() => failure)) }),
    catchError(() => timer(PATIENCE).pipe(map(stays))),
  );

/** Emits how the move ended, once the checks tell it. A check that takes long holds up the next one. */
const end = (): Observable<Outcome> =>
  defer(() => {
    let failingSince: number | undefined;
    let failedLast = 0;
    return timer(CHECK_EVERY).pipe(
      switchMap(checkMigrateState),
      map(({ status, manual_token: token }) => {
        if (status === MoveEnd.failed) return stays();
        // A moved account can only be signed in with a token. If the token is missing, it may still come: the check is
        // repeated.
        if (status === MoveEnd.completed && !token) throw new Error('The account has moved, but there is no token');
        return status === MoveEnd.completed ? token : undefined;
      }),
      tap(() => {
        failingSince = undefined;
      }),
      repeat(),
      first((token) => token !== undefined),
      map((token) => token ?? FAILED),
      retry({
        delay: (failure) => {
          const time = Date.now();
          if (failingSince === undefined || Math.abs(time - failedLast) > SLEPT) failingSince = time;
          failedLast = time;
          return time - failingSince < PATIENCE ? timer(AFTER_FAILURE) : throwError(() => failure);
        },
      }),
      catchError(() => of(UNKNOWN)),
    );
  });

/**
 * Moves the signed-in user's account to the second edition and watches how that goes. `onResult` gets the token for the
 * sign-in there, an empty text when the account hasn't moved, or nothing when nobody can tell; after a sign-out it
 * isn't called. Returns a function that stops watching.
 */
export function startMigratePolling(onResult: (outcome: Outcome) => void): () => void {
  const userId = signedInUserId();
  void noteMove({ userId });
  // The checks begin after the request for the move: before it, they could still tell of an earlier move that failed.
  const result = concat(apply(userId), end()).pipe(
    catchError((failure) => (isOutcomeUnknown(failure) ? merge(end(), applyAgain(userId)) : of(stays()))),
  );
  return watch(result, onResult);
}

/**
 * Watches a move that was under way when the app was closed. `onResult` gets the same as from `startMigratePolling`.
 */
export const resumeMigratePolling = (
  { userId, isTaken }: AccountMove,
  onResult: (outcome: Outcome) => void,
): (() => void) => watch(isTaken ? end() : merge(end(), applyAgain(userId)), onResult);

function watch(result: Observable<Outcome>, onResult: (outcome: Outcome) => void): () => void {
  const watching = result.pipe(take(1), untilSignOut()).subscribe(onResult);
  return () => watching.unsubscribe();
}
