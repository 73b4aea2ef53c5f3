import { exhaustMap, type MonoTypeOperatorFunction, type Observable, ReplaySubject, share, timer } from 'rxjs';

/** Asks at once and then every so many milliseconds. While an answer is awaited, no further question is sent. */
export const poll = <T>(every: number, ask: () => Observable<T>): Observable<T> =>
  timer(0, every).pipe(exhaustMap(ask));

/**
 * Runs a stream once for all its subscribers, until the last one leaves. New subscribers get the latest value at once.
 */
export const shareLatest = <T>(): MonoTypeOperatorFunction<T> => share({ connector: () => new ReplaySubject<T>(1) });
