import { defer, merge, NEVER, Observable, Subject, startWith, switchMap, tap, throttleTime } from 'rxjs';
import { ErrorGenerate, type RequestFailure } from './failure';
import { requestWithRetry } from './requestWithRetry';

/** What is known, at any time, of something that a service changes by itself. */
export interface Live<T> {
  /** Absent until the first answer. It stays while it is read again, and over a failure. */
  data?: T;
  /** Why the last read failed. It is tried again all the same, until one succeeds. */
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
  /** Speaks when changes may have gone untold. */
  gaps: Observable<unknown>;
  /** Speaks when somebody wants a new read. */
  reloads?: Observable<unknown>;
}

/** Changes that don't tell enough can come in a row. */
const READ_AT_MOST_EVERY = 2000;

/**
 * Follows something at a service: read once, then changed by what the service tells, and read again where that isn't
 * enough. The latest change is always told, so whatever comes while a read is under way counts for more than its answer.
 */
export function follow<T, C>({ name, read, changes, apply, gaps, reloads = NEVER }: Source<T, C>): Observable<Live<T>> {
  return new Observable((subscriber) => {
    let now: Live<T> = { isReloading: false };
    /** Told since the read under way began; absent while there is none. */
    let early: C[] | undefined;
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

    const attempt = defer(() => {
      early = [];
      return read(now.data);
    }).pipe(tap({ error: (failure) => tell({ failure: ErrorGenerate.formatterError(failure), isReloading: false }) }));
    const reads = merge(
      gaps,
      doubts.pipe(throttleTime(READ_AT_MOST_EVERY, undefined, { leading: true, trailing: true })),
      reloads.pipe(tap(() => tell({ failure: undefined, isReloading: true }))),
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
        tell({ data, failure: undefined, isReloading: false });
        if (!isKnown) doubts.next();
      }),
    );
    return subscription;
  });
}

interface ReadSource<T> extends Pick<Source<T, unknown>, 'name' | 'gaps' | 'reloads'> {
  read: () => Observable<T>;
  /** Speaks when there may be something new. */
  news?: Observable<unknown>;
}

/** The same for what only a request tells: read again at each news. */
export const followByReading = <T>({ news = NEVER, ...source }: ReadSource<T>): Observable<Live<T>> =>
  follow({ ...source, changes: news, apply: (data) => [data, false] });
