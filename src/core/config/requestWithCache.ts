import { concat, defer, EMPTY, type Observable, switchMap, tap } from 'rxjs';
import { LocalStorageManager } from '../storage/LocalStorageManager';

/** Hands over the copy of the last run, then sends the request. Each fresh value is stored for the next run. */
export function requestWithCache<T>(
  storageKey: string,
  onCached: (data: T) => void,
  request: Observable<T>,
): Observable<T> {
  const cached = LocalStorageManager.getObject<{ data?: T } | null>(storageKey, null).pipe(
    tap((stored) => {
      if (stored?.data) onCached(stored.data);
    }),
    switchMap(() => EMPTY),
  );
  const fresh = request.pipe(tap((data) => void LocalStorageManager.setObject(storageKey, { data })));
  return concat(
    cached,
    defer(() => fresh),
  );
}
