import { useMemo, useSyncExternalStore } from 'react';
import { Subject } from 'rxjs';

/** Speaks when the user has written something, moved it, or may have liked it: lists read their newest page. */
export const written = new Subject<void>();

let gone: ReadonlySet<string> = new Set();
const listeners = new Set<() => void>();
const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

/** A post or comment that the user has deleted, or that was found to be gone: no list shows it any more. */
export function leaveOut(id: string): void {
  gone = new Set([...gone, id]);
  for (const listener of listeners) listener();
}

/** The list without what has gone since it was read: the same array as long as nothing has. */
export function useWithoutGone<T>(list: readonly T[], idOf: (item: T) => string): readonly T[] {
  const left = useSyncExternalStore(subscribe, () => gone);
  return useMemo(
    () => (list.some((item) => left.has(idOf(item))) ? list.filter((item) => !left.has(idOf(item))) : list),
    [list, left, idOf],
  );
}
