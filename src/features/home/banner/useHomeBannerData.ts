/*
 * Keeps the banners and a loading flag in state, and fetches anew when the user changes.
 */
import { useCallback, useEffect, useState } from 'react';
import { catchError, defer, EMPTY, finalize, type Observable, tap } from 'rxjs';
import { requestWithCache } from '@/core/config/requestWithCache';
import { useAppSelector } from '@/core/store/AppState';
import { type BannerEntry, fetchBanners } from './banners';

/** Banners of the home page: first those of the last run, then the current ones. `load` fetches them again. */
export function useHomeBannerData() {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const [entries, setEntries] = useState<readonly BannerEntry[]>();
  const [isLoading, setLoading] = useState(true);
  const load = useCallback(
    (): Observable<unknown> =>
      defer(() => {
        // Thanks to `defer`, this runs at each subscription, not when `load` is called. A failure
        // leaves the entries as they were.
        setLoading(true);
        return requestWithCache(`HomeBannerGet-${userId}`, setEntries, fetchBanners());
      }).pipe(
        tap(setEntries),
        catchError(() => EMPTY),
        finalize(() => setLoading(false)),
      ),
    [userId],
  );
  useEffect(() => {
    const loading = load().subscribe();
    // Drops a former user's request before the next one starts; `finalize` also runs then.
    return () => loading.unsubscribe();
  }, [load]);
  return { entries, isLoading, load };
}
