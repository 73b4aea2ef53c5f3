import { exhaustMap, type MonoTypeOperatorFunction, type Observable, ReplaySubject, share, timer } from 'rxjs';

/** Asks at once and then every so many ms. While an answer is still awaited, the next question is left out. */
export const poll = <T>(every: number, ask: () => Observable<T>): Observable<T> =>
  timer(0, every).pipe(exhaustMap(ask));

/** One run for all subscribers, from the first to the last of them. A newcomer gets the latest value at once. */
export const shareLatest = <T>(): MonoTypeOperatorFunction<T> => share({ connector: () => new ReplaySubject<T>(1) });
