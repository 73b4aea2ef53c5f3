import { defer, filter, merge, NEVER, Observable, Subject, startWith, switchMap, tap, throttleTime } from 'rxjs';
import { ErrorGenerate, type RequestFailure } from './failure';
import { lossOfAnswer } from './lostOutcome';
import { requestWithRetry } from './requestWithRetry';

/** Live data: the current state of something that a service changes by itself. */
export interface Live<T> {
  /** The data; absent until the first answer. It stays during further reads, and after a failure. */
  data?: T;
  /**
   * Reason why the last read failed, or a note that the answer to a change was lost since then: beside `data` it means
   * that the data may be old. Reads go on until one succeeds.
   */
  failure?: RequestFailure;
  /** Whether the user has asked for a new read whose answer hasn't arrived yet. */
  isReloading: boolean;
}

interface Source<T, C> {
  /** Name of the data in the log. */
  name: string;
  /** Reads everything. Unchanged parts of the answer may be the same objects as in `known`. */
  read: (known?: T) => Observable<T>;
  changes: Observable<C>;
  /**
   * Applies a change to the data. `isEnough` is false when the change doesn't tell everything: then the data is read
   * again.
   */
  apply: (data: T, change: C) => [data: T, isEnough: boolean];
  /** Emits when changes may have been missed. A running read isn't stopped: another one follows. */
  gaps?: Observable<unknown>;
  /** Emits when the answer to a change was lost: the data counts as old until it has been read again. */
  losses?: Observable<unknown>;
  /** Emits when the user wants a new read. */
  reloads?: Observable<unknown>;
}

/** Shortest time between two reads, in milliseconds: changes that don't tell everything can come in a row. */
const READ_AT_MOST_EVERY = 2000;

/**
 * Follows data of a service: reads it once, applies each change that the service reports, and reads again where a
 * change isn't enough. The newest change counts: one that arrives during a read is applied to the answer.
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
    /** Changes that arrived during the running read; absent while there is none. */
    let early: C[] | undefined;
    let isAsking = false;
    /** Whether the data may have changed since the running request was sent. */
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
    // News never restarts a running read: if news came faster than answers, no answer would ever arrive.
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
        // The data may have changed after this request was sent: then the answer counts as old, too.
        tell({ data, failure: isDue ? now.failure : undefined, isReloading: false });
        if (!isKnown || isDue) doubts.next();
      }),
    );
    return subscription;
  });
}

interface ReadSource<T> extends Pick<Source<T, unknown>, 'name' | 'read' | 'gaps' | 'reloads'> {
  /** Emits when there may be something new. */
  news?: Observable<unknown>;
}

/** Follows data that the app only gets by asking. The data is read again after `news` has emitted. */
export const followByReading = <T>({ news = NEVER, ...source }: ReadSource<T>): Observable<Live<T>> =>
  follow({ ...source, changes: news, apply: (data) => [data, false] });
