import {
  concatMap,
  defer,
  distinctUntilChanged,
  EMPTY,
  exhaustMap,
  filter,
  map,
  merge,
  type Observable,
  of,
  repeat,
  Subject,
  switchMap,
  take,
  tap,
  timer,
} from 'rxjs';
import { getTradeDependencyInstance } from '../common/dependency';
import { forgetCached, getDataWithCache } from '../common/localStorage';
import { shareLatest } from '../common/polling';
import { requestWithRetry } from '../common/requestWithRetry';
import type { ExchangeApiKey } from '../trade/api/ExchangeApiKey';

const ASK_EVERY = 5000;

interface Options<W extends object, T> {
  /** Name under which answers are stored. */
  dataKey: string;
  ask: () => Observable<W>;
  read: (wire: W) => T;
  /** Emits when the last answer is out of date. */
  changes: Observable<unknown>;
}

/** Id of the key that was used last. A change removes the stored answers of all sources, also of unused ones. */
let lastKeyId: string | undefined;

/**
 * Source of data that changes with the user's money. It asks the service while it has subscribers, once for all of
 * them.
 */
export class OwnSource<W extends object, T> {
  private readonly questions = new Subject<void>();
  private readonly answers = new Subject<void>();
  private followed: { keyId: string; values: Observable<T> } | undefined;

  constructor(private readonly options: Options<W, T>) {
    // A change makes the stored answer old, also while nobody subscribes.
    options.changes.subscribe(() => this.forget());
  }

  /** Removes the stored answer: after a change the next start would otherwise show old data. */
  private forget(): void {
    if (lastKeyId !== undefined) void forgetCached({ keyId: lastKeyId, dataKey: this.options.dataKey });
  }

  /** The stored data at once, then fresh data again and again. */
  follow({ cloudKeyId }: ExchangeApiKey): Observable<T> {
    lastKeyId = cloudKeyId;
    if (this.followed?.keyId !== cloudKeyId) {
      const ask = () => this.askAgain().pipe(tap(() => this.answers.next()));
      this.followed = { keyId: cloudKeyId, values: this.stored(cloudKeyId, ask).pipe(shareLatest()) };
    }
    return this.followed.values;
  }

  /**
   * Asks at once, unless a request or the pause before its next try is running. Emits after the answer, which comes only
   * while there are subscribers. The stored answer stays, for users without a network: this isn't a change.
   */
  refreshed(): Observable<void> {
    return defer(() => {
      this.questions.next();
      return this.answers.pipe(take(1));
    });
  }

  /** The stored data at once, then the fresh data, once. */
  once({ cloudKeyId }: ExchangeApiKey): Observable<T> {
    return this.stored(cloudKeyId, () => this.ask());
  }

  private ask(): Observable<W> {
    return requestWithRetry(() => this.options.ask(), { name: this.options.dataKey });
  }

  /**
   * Asks at regular times and after each change. If a change happens before the answer arrives, the source asks again
   * at once.
   */
  private askAgain(): Observable<W> {
    return defer(() => {
      let isOvertaken = false;
      const askOnce = defer(() => {
        isOvertaken = false;
        return this.ask();
      });
      const delay = () => {
        if (!isOvertaken) return EMPTY;
        // The answer from before the change has just been stored.
        this.forget();
        return of(true);
      };
      const fetch = askOnce.pipe(repeat({ delay }));
      const overtaking = this.options.changes.pipe(tap(() => (isOvertaken = true)));
      return merge(timer(0, ASK_EVERY), this.questions, overtaking).pipe(exhaustMap(() => fetch));
    });
  }

  private stored(keyId: string, ask: () => Observable<W>): Observable<T> {
    const own = ofOneUser(defer(ask));
    const answers = getDataWithCache<W>({ keyId, dataKey: this.options.dataKey, refresh: () => own });
    return answers.pipe(distinctUntilChanged<W>(isSame), map(this.options.read));
  }
}

const isSame = (one: object, other: object) => JSON.stringify(one) === JSON.stringify(other);

const signedInUser = () => getTradeDependencyInstance().getUserId().pipe(take(1));

/**
 * Keeps answers to the user who was signed in when they were first asked for. After another user has signed in, old
 * subscribers must not get the new user's balances, and these must not be stored for the old user.
 */
function ofOneUser<T>(answers: Observable<T>): Observable<T> {
  let owner: string | undefined;
  const whileOwner = () =>
    signedInUser().pipe(
      filter((user) => {
        owner ??= user;
        return user === owner;
      }),
    );
  return whileOwner().pipe(switchMap(() => answers.pipe(concatMap((answer) => whileOwner().pipe(map(() => answer))))));
}
