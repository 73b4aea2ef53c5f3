import { defer, type Observable, retry, tap, throwError, timer } from 'rxjs';
import { getTradeDependencyInstance, LogLevel } from './dependency';
import { describeFailure, hasTimedOut } from './failure';

export interface RetryOptions {
  /** Name of the request in the log. */
  name?: string;
  /**
   * Most retries. Absent or 0: no limit. -1: no retry. With a limit, a time-out isn't retried either: the request
   * itself was repeated by then, and the user has waited long enough.
   */
  maxRetryCount?: number;
  onRetry?: (retryCount: number, error: string) => void;
}

const LONGEST_WAIT = 10;

/**
 * Wait before a retry in milliseconds: 1 s before the first, 1 s more before each further one, 10 s from the tenth on.
 */
export const retryWait = (retryCount: number): number => 1000 * Math.min(retryCount, LONGEST_WAIT);

/** Repeats a request after each failure, with growing waits. An answer sets the wait back to the shortest. */
export function requestWithRetry<T>(factory: () => Observable<T>, options: RetryOptions = {}): Observable<T> {
  const { name, maxRetryCount, onRetry } = options;
  return defer(() => {
    let count = 0;
    return defer(factory).pipe(
      tap(() => {
        count = 0;
      }),
      retry({
        delay: (error) => {
          count += 1;
          const text = describeFailure(error);
          getTradeDependencyInstance().log(
            LogLevel.LEVEL_ERROR,
            'requestWithRetry',
            `requestWithRetry name:${name} retryCount:${count} maxRetryCount:${maxRetryCount} error:${text}`,
          );
          if (maxRetryCount && (count > maxRetryCount || hasTimedOut(error))) return throwError(() => error);
          onRetry?.(count, text);
          return timer(retryWait(count));
        },
      }),
    );
  });
}
