import {
  defer,
  filter,
  type MonoTypeOperatorFunction,
  type Observable,
  type ObservableInput,
  Subject,
  take,
  takeUntil,
} from 'rxjs';
import { AppState } from '../store/AppState';

const signOuts = new Subject<void>();

/** Drops all requests that are still running for the user who was signed in. */
export const endUserRequests = (): void => signOuts.next();

export const signedInUserId = (): string => AppState.getState().accountInfo.userId ?? '';

/** Calls `react` at each sign-out. Answers a function that ends this. */
export function onSignOut(react: () => void): () => void {
  const following = signOuts.subscribe(react);
  return () => following.unsubscribe();
}

/** Ends a wait or a retry when the user signs out. */
export const untilSignOut = <T>(): MonoTypeOperatorFunction<T> => takeUntil(signOuts);

/**
 * Runs the steps of some work until the next sign-out. After a sign-out the current step never ends, so no code behind
 * its `await` runs.
 */
export function stepsOfSignIn(): <T>(step: () => ObservableInput<T>) => Promise<T> {
  let isOver = false;
  signOuts.pipe(take(1)).subscribe(() => {
    isOver = true;
  });
  return (step) =>
    new Promise((resolve, reject) => {
      if (!isOver) defer(step).pipe(take(1), untilSignOut()).subscribe({ next: resolve, error: reject });
    });
}

/**
 * Lets an answer through only if the user for whom it was requested is signed in when it comes: a late answer must not
 * end up in the next user's record. The check can't run sooner: at a sign-in, requests begin just before the store has
 * the user.
 */
export const forUser =
  <T>(userId: string): MonoTypeOperatorFunction<T> =>
  (answers: Observable<T>) =>
    answers.pipe(
      untilSignOut(),
      filter(() => signedInUserId() === userId),
    );
