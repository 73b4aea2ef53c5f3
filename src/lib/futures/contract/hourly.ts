import { catchError, defer, finalize, type Observable, of, repeat, share, tap, throwError } from 'rxjs';
import { HOUR } from '@/lib/common/durations';

/**
 * Keeps answers that seldom change for an hour. All who ask at the same time share one request, which ends when none of
 * them is left, and whose failure reaches them all. A subscriber who stays longer gets the next answer, or keeps the
 * last one when the service fails.
 */
export function hourly<T>(read: (key: string) => Observable<T>): (key: string) => Observable<T> {
  const answers = new Map<string, { at: number; value: T }>();
  const requests = new Map<string, Observable<T>>();

  function request(key: string): Observable<T> {
    const at = Date.now();
    const started = read(key).pipe(
      tap((value) => answers.set(key, { at, value })),
      finalize(() => requests.delete(key)),
      share(),
    );
    requests.set(key, started);
    return started;
  }

  return (key) =>
    defer(() => {
      const answer = answers.get(key);
      // A clock that was set back makes an answer old, too.
      const isFresh = answer && Math.abs(Date.now() - answer.at) < HOUR;
      if (isFresh) return of(answer.value);
      return (requests.get(key) ?? request(key)).pipe(
        catchError((failure) => (answer ? of(answer.value) : throwError(() => failure))),
      );
    }).pipe(repeat({ delay: HOUR }));
}
