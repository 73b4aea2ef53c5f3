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
  /** For the log. */
  name: string;
  ask: () => Observable<T>;
  /** So many ms. */
  goodFor: number;
  /** Until there is a newer one, an answer that is too old may show. */
  mayBeOld?: boolean;
}

/** What a service tells everybody, and changes now and then: all who need it share one answer as long as it is good. */
export class SharedAnswer<T> {
  private readonly answers = new Subject<T>();
  private latest?: { value: T; at: number };
  private asking?: Observable<T>;

  constructor(private readonly question: Question<T>) {}

  /** For what counts at this moment: asked for anew. Whoever follows it hears of it too. */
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

  /** One answer that is still good. */
  readonly value: Observable<T> = defer(() => this.younger());

  /** As it stands now, for as long as somebody shows it. `goodFor`: where more depends on it than elsewhere. */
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
        // What is too old by now is being asked for already.
        map(() => this.timeLeft(goodFor)),
        // Once more after that: by a clock that was set back meanwhile, the answer is still good at the first time.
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
    // Somebody has set the clock of the phone back.
    return age < 0 ? 0 : goodFor - age;
  }
}
