import { defer, type Observable, retry, tap, throwError, timer } from 'rxjs';
import { getTradeDependencyInstance, LogLevel } from './dependency';
import { describeFailure, hasTimedOut } from './failure';

export interface RetryOptions {
  /** For the log. */
  name?: string;
  /**
   * Absent or 0: without limit. -1: the first failure passes through. With a limit, so does a time-out: the request was
   * sent again by then, and people have waited long enough.
   */
  maxRetryCount?: number;
  onRetry?: (retryCount: number, error: string) => void;
}

const LONGEST_WAIT = 10;

/** 1 s before the first retry, 1 s more before each further one, 10 s from the tenth on. */
export const retryWait = (retryCount: number): number => 1000 * Math.min(retryCount, LONGEST_WAIT);

/** Starts a new request after each failure, with growing waits that begin anew once a request has answered. */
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
