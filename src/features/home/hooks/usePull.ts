import { useCallback, useLayoutEffect, useRef, useState } from 'react';
import {
  catchError,
  EMPTY,
  finalize,
  ignoreElements,
  merge,
  type Observable,
  type Subscription,
  takeUntil,
  timer,
} from 'rxjs';

/** Longest time that `refreshing` stays true (ms), even if an answer never comes. */
const LONGEST = 10_000;

/**
 * Runs all `loads` again. `refreshing` is true until each of them has answered or failed, but no longer than `LONGEST`.
 */
export function usePull(loads: readonly (() => Observable<unknown>)[]): [refreshing: boolean, refresh: () => void] {
  const [refreshing, setRefreshing] = useState(false);
  const running = useRef<Subscription>(undefined);
  const latest = useRef(loads);
  useLayoutEffect(() => {
    latest.current = loads;
  });
  const refresh = useCallback(() => {
    if (running.current && !running.current.closed) return;
    setRefreshing(true);
    const parts = latest.current.map((load) =>
      load().pipe(
        ignoreElements(),
        catchError(() => EMPTY),
      ),
    );
    running.current = merge(...parts)
      .pipe(
        takeUntil(timer(LONGEST)),
        finalize(() => setRefreshing(false)),
      )
      .subscribe();
  }, []);
  return [refreshing, refresh];
}
