import {
  BehaviorSubject,
  defer,
  type MonoTypeOperatorFunction,
  map,
  NEVER,
  type Observable,
  Subject,
  startWith,
  switchMap,
  takeUntil,
  throwIfEmpty,
} from 'rxjs';
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import type { Live } from '@/lib/common/follow';
import { shareLatest } from '@/lib/common/polling';

/**
 * Everything that is kept about a user's futures, for one sign-in. The next user gets another object, and so does the
 * same user after signing in again: nobody sees older data, and nothing has to be emptied.
 *
 *     const accountOf = (user: FuturesUser) => new FuturesAccount(user);
 *     user.part(accountOf); // always the same one
 */
export class FuturesUser {
  private readonly parts = new Map<unknown, unknown>();
  private readonly ending = new Subject<void>();
  /** Emits once the user has signed out. */
  readonly ended: Observable<void> = this.ending.asObservable();

  constructor(readonly id: string) {}

  part<T>(make: (user: FuturesUser) => T): T {
    if (!this.parts.has(make)) this.parts.set(make, make(this));
    return this.parts.get(make) as T;
  }

  end(): void {
    this.ending.next();
    this.ending.complete();
  }
}

let users: BehaviorSubject<FuturesUser | undefined> | undefined;

/** The signed-in user, followed from the first call on; undefined while nobody is signed in. */
export function futuresUsers(): BehaviorSubject<FuturesUser | undefined> {
  if (users) return users;
  const subject = new BehaviorSubject<FuturesUser | undefined>(undefined);
  users = subject;
  getTradeDependencyInstance()
    .registerUserId()
    .pipe(map((id) => (id ? new FuturesUser(id) : undefined)))
    .subscribe((user) => {
      const before = subject.value;
      subject.next(user);
      before?.end();
    });
  return subject;
}

/** Stream that `follow` returns for the signed-in user; `nobody` while nobody is signed in. */
export const ofFuturesUser = <T>(follow: (user: FuturesUser) => Observable<T>, nobody: Observable<T>): Observable<T> =>
  futuresUsers().pipe(switchMap((user) => (user ? follow(user) : nobody)));

/**
 * Ends a task of several requests at the sign-out, or the next user would get the rest of the task. The outcome of the
 * request under way isn't known then.
 */
export const forOneUser = <T>(steps: Observable<T>): Observable<T> =>
  defer(() =>
    steps.pipe(
      takeUntil(futuresUsers().value?.ended ?? NEVER),
      throwIfEmpty(() => ErrorGenerate.generateError(NO_ANSWER, 'signed out before the end')),
    ),
  );

/** Shares one subscription among all subscribers. It begins with "nothing known yet" and ends at the sign-out. */
export const sharedOf =
  <T>(user: FuturesUser): MonoTypeOperatorFunction<Live<T>> =>
  (source) =>
    source.pipe(startWith<Live<T>>({ isReloading: false }), takeUntil(user.ended), shareLatest());
