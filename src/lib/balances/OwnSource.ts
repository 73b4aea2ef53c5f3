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
  /** Answers are stored under it. */
  dataKey: string;
  ask: () => Observable<W>;
  read: (wire: W) => T;
  /** Speaks when the answer of before no longer holds. */
  changes: Observable<unknown>;
}

/** Key that any source followed last: a change makes the stored answers of all of them old, also of those unused so far. */
let lastKeyId: string | undefined;

/** One source of something that changes with the user's money. It asks while anybody listens, once for all listeners. */
export class OwnSource<W extends object, T> {
  private readonly questions = new Subject<void>();
  private readonly answers = new Subject<void>();
  private followed: { keyId: string; values: Observable<T> } | undefined;

  constructor(private readonly options: Options<W, T>) {
    // The stored answer is out of date after a change also while nobody follows.
    options.changes.subscribe(() => this.forget());
  }

  /** The next start would show what is stored from before a change. */
  private forget(): void {
    if (lastKeyId !== undefined) void forgetCached({ keyId: lastKeyId, dataKey: this.options.dataKey });
  }

  /** What was known the last time at once, then the fresh one again and again. */
  follow({ cloudKeyId }: ExchangeApiKey): Observable<T> {
    lastKeyId = cloudKeyId;
    if (this.followed?.keyId !== cloudKeyId) {
      const ask = () => this.askAgain().pipe(tap(() => this.answers.next()));
      this.followed = { keyId: cloudKeyId, values: this.stored(cloudKeyId, ask).pipe(shareLatest()) };
    }
    return this.followed.values;
  }

  /**
   * Asks at once, and speaks after the answer, which comes only while anybody follows. Nothing has changed: what is stored
   * stays, for whoever has no network.
   */
  refreshed(): Observable<void> {
    return defer(() => {
      this.questions.next();
      return this.answers.pipe(take(1));
    });
  }

  /** What was known the last time at once, then the fresh one, and no more. */
  once({ cloudKeyId }: ExchangeApiKey): Observable<T> {
    return this.stored(cloudKeyId, () => this.ask());
  }

  private ask(): Observable<W> {
    return requestWithRetry(() => this.options.ask(), { name: this.options.dataKey });
  }

  /** At regular times and after each change. An answer that a change has overtaken is followed by another at once. */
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
 * Who still listens after a change of user, or listens again, must not hear the next one's balances, nor may those be
 * stored for them: the answers belong to whoever was signed in when they were first asked for.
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
