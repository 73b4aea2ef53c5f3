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

/** An answer that never comes doesn't hold the page. */
const LONGEST = 10_000;

/** Loads everything anew, and says so until all of it has come or failed. */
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
