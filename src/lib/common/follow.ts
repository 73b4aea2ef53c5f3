import { defer, filter, merge, NEVER, Observable, Subject, startWith, switchMap, tap, throttleTime } from 'rxjs';
import { ErrorGenerate, type RequestFailure } from './failure';
import { lossOfAnswer } from './lostOutcome';
import { requestWithRetry } from './requestWithRetry';

/** What is known, at any time, of something that a service changes by itself. */
export interface Live<T> {
  /** Absent until the first answer. It stays while it is read again, and over a failure. */
  data?: T;
  /**
   * Why the last read failed, or that the answer to a change was lost since then: beside `data` it says that this may be
   * old. It is read again all the same, until that succeeds.
   */
  failure?: RequestFailure;
  /** Somebody has asked for a new read, and it isn't there yet. */
  isReloading: boolean;
}

interface Source<T, C> {
  /** For the log. */
  name: string;
  /** Everything as it is now. An answer may keep objects of what was known, where they say the same. */
  read: (known?: T) => Observable<T>;
  changes: Observable<C>;
  /** The data with a change in it, and whether the change tells enough: if not, it is read again. */
  apply: (data: T, change: C) => [data: T, isEnough: boolean];
  /** Speaks when changes may have gone untold. It ends no read that is under way: another follows. */
  gaps?: Observable<unknown>;
  /** Speaks when the answer to a change was lost: what is known counts as old until it has been read again. */
  losses?: Observable<unknown>;
  /** Speaks when somebody wants a new read. */
  reloads?: Observable<unknown>;
}

/** Changes that don't tell enough can come in a row. */
const READ_AT_MOST_EVERY = 2000;

/**
 * Follows something at a service: read once, then changed by what the service tells, and read again where that isn't
 * enough. The latest change is always told, so whatever comes while a read is under way counts for more than its answer.
 */
export function follow<T, C>({
  name,
  read,
  changes,
  apply,
  gaps = NEVER,
  losses = NEVER,
  reloads = NEVER,
}: Source<T, C>): Observable<Live<T>> {
  return new Observable((subscriber) => {
    let now: Live<T> = { isReloading: false };
    /** Told since the read under way began; absent while there is none. */
    let early: C[] | undefined;
    let isAsking = false;
    /** Something may have changed since the request under way was sent. */
    let isDue = false;
    const doubts = new Subject<void>();
    const tell = (news: Partial<Live<T>>) => {
      now = { ...now, ...news };
      subscriber.next(now);
    };

    const subscription = changes.subscribe((change) => {
      early?.push(change);
      if (now.data === undefined) return;
      const [data, isEnough] = apply(now.data, change);
      if (data !== now.data) tell({ data });
      if (!isEnough && !early) doubts.next();
    });

    const answered = () => {
      isAsking = false;
    };
    const attempt = defer(() => {
      early = [];
      isAsking = true;
      isDue = false;
      return read(now.data);
    }).pipe(
      tap({
        next: answered,
        complete: answered,
        error: (failure) => {
          answered();
          tell({ failure: ErrorGenerate.formatterError(failure), isReloading: false });
        },
      }),
    );
    // Where answers take longer than such news, a new request for each of them would never let one arrive.
    const news = merge(
      gaps,
      losses.pipe(
        tap(() => {
          if (now.data !== undefined) tell({ failure: lossOfAnswer() });
        }),
      ),
      doubts.pipe(throttleTime(READ_AT_MOST_EVERY, undefined, { leading: true, trailing: true })),
    ).pipe(
      filter(() => {
        isDue = isAsking;
        return !isAsking;
      }),
    );
    const reads = merge(
      news,
      reloads.pipe(tap(() => tell({ failure: now.data === undefined ? undefined : now.failure, isReloading: true }))),
    ).pipe(
      startWith(undefined),
      switchMap(() => requestWithRetry(() => attempt, { name })),
    );
    subscription.add(
      reads.subscribe((answer) => {
        let data = answer;
        let isKnown = true;
        for (const change of early ?? []) {
          const [changed, isEnough] = apply(data, change);
          data = changed;
          isKnown &&= isEnough;
        }
        early = undefined;
        // Something may have changed after this answer was asked for: then it counts as old, too.
        tell({ data, failure: isDue ? now.failure : undefined, isReloading: false });
        if (!isKnown || isDue) doubts.next();
      }),
    );
    return subscription;
  });
}

interface ReadSource<T> extends Pick<Source<T, unknown>, 'name' | 'read' | 'gaps' | 'reloads'> {
  /** Speaks when there may be something new. */
  news?: Observable<unknown>;
}

/** The same for what only a request tells: read again at each news. */
export const followByReading = <T>({ news = NEVER, ...source }: ReadSource<T>): Observable<Live<T>> =>
  follow({ ...source, changes: news, apply: (data) => [data, false] });
