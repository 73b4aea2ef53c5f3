import {
  concat,
  defer,
  EMPTY,
  finalize,
  map,
  type Observable,
  of,
  ReplaySubject,
  Subject,
  share,
  startWith,
  switchMap,
  tap,
  timer,
} from 'rxjs';
import { follow, type Live } from './follow';

interface Question<T> {
  /** Name of the question in the log. */
  name: string;
  ask: () => Observable<T>;
  /** Time in milliseconds for which an answer can be used. */
  goodFor: number;
  /** Whether an outdated answer may show until the newer one arrives. */
  mayBeOld?: boolean;
}

/**
 * Data that is the same for every user and changes now and then: all its readers share one answer as long as it is
 * fresh enough.
 */
export class SharedAnswer<T> {
  private readonly answers = new Subject<T>();
  private latest?: { value: T; at: number };
  private asking?: Observable<T>;

  constructor(private readonly question: Question<T>) {}

  /** Asks the service in any case, for data that must be true at this moment. Followers get the new answer as well. */
  readonly fresh: Observable<T> = defer(() => {
    this.asking ??= this.question.ask().pipe(
      tap((value) => {
        this.latest = { value, at: Date.now() };
        this.answers.next(value);
      }),
      finalize(() => {
        this.asking = undefined;
      }),
      share({ connector: () => new ReplaySubject(1) }),
    );
    return this.asking;
  });

  /** The last answer if it is still fresh enough, else a new one. */
  readonly value: Observable<T> = defer(() => this.younger());

  /** Live data, for as long as it is shown. A shorter `goodFor` is for places where more depends on the data. */
  follow(reloads?: Observable<unknown>, goodFor = this.question.goodFor): Observable<Live<T>> {
    const { name, mayBeOld } = this.question;
    const old = defer(() => (mayBeOld && this.latest && this.timeLeft(goodFor) <= 0 ? of(this.latest.value) : EMPTY));
    return follow({
      name,
      read: () => concat(old, this.younger(goodFor)),
      changes: this.answers,
      apply: (_, value) => [value, true],
      gaps: this.answers.pipe(
        startWith(undefined),
        // No time left means that a new request is under way already.
        map(() => this.timeLeft(goodFor)),
        // The timer repeats because the phone's clock can be set back: the answer then still counts as fresh when the
        // timer first fires.
        switchMap((left) => timer(left > 0 ? left : goodFor, goodFor)),
      ),
      reloads,
    });
  }

  private younger(goodFor?: number): Observable<T> {
    return this.latest && this.timeLeft(goodFor) > 0 ? of(this.latest.value) : this.fresh;
  }

  private timeLeft(goodFor = this.question.goodFor): number {
    const age = this.latest ? Date.now() - this.latest.at : 0;
    // A negative age means that the phone's clock was set back.
    return age < 0 ? 0 : goodFor - age;
  }
}
