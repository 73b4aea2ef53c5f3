import { useCallback, useEffect, useState } from 'react';
import { catchError, defer, EMPTY, finalize, type Observable, tap } from 'rxjs';
import { requestWithCache } from '@/core/config/requestWithCache';
import { useAppSelector } from '@/core/store/AppState';
import { type BannerEntry, fetchBanners } from './banners';

/** The banners: those of the last run at once, then the operators' present ones. `load` fetches them anew. */
export function useHomeBannerData() {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const [entries, setEntries] = useState<readonly BannerEntry[]>();
  const [isLoading, setLoading] = useState(true);
  const load = useCallback(
    (): Observable<unknown> =>
      defer(() => {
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
    return () => loading.unsubscribe();
  }, [load]);
  return { entries, isLoading, load };
}
