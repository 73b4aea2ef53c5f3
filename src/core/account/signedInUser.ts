import { filter, type MonoTypeOperatorFunction, type Observable, Subject, takeUntil } from 'rxjs';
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
