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

/** Drops whatever is still being asked for the user who was signed in. */
export const endUserRequests = (): void => signOuts.next();

export const signedInUserId = (): string => AppState.getState().accountInfo.userId ?? '';

/** Calls back each time that the user signs out. Answers how to end that. */
export function onSignOut(react: () => void): () => void {
  const following = signOuts.subscribe(react);
  return () => following.unsubscribe();
}

/** Ends a wait or a retry when the user signs out. */
export const untilSignOut = <T>(): MonoTypeOperatorFunction<T> => takeUntil(signOuts);

/**
 * For work of several steps: each is taken in the sign-in in which the work began. Once that has ended, nothing behind an
 * `await` of them happens any more.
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
 * Lets an answer through only while the user for whom it was asked is signed in: a late one must not land in the next
 * user's record. At sign-in the requests start just before the store holds the user.
 */
export const forUser =
  <T>(userId: string): MonoTypeOperatorFunction<T> =>
  (answers: Observable<T>) =>
    answers.pipe(
      untilSignOut(),
      filter(() => signedInUserId() === userId),
    );
