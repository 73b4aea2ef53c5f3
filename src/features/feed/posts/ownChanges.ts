import { useMemo, useSyncExternalStore } from 'react';
import { Subject } from 'rxjs';

/**
 * Emits when the user has published, moved, deleted or perhaps liked a post or comment, so that lists read their newest
 * page again.
 */
export const written = new Subject<void>();

let gone: ReadonlySet<string> = new Set();
const listeners = new Set<() => void>();
const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

/** Hides a post or comment from all lists, after the user has deleted it or it was found to be gone. */
export function leaveOut(id: string): void {
  gone = new Set([...gone, id]);
  for (const listener of listeners) listener();
}

/** The list without posts and comments that have gone since it was read. If none have, it is the same array. */
export function useWithoutGone<T>(list: readonly T[], idOf: (item: T) => string): readonly T[] {
  const left = useSyncExternalStore(subscribe, () => gone);
  return useMemo(
    () => (list.some((item) => left.has(idOf(item))) ? list.filter((item) => !left.has(idOf(item))) : list),
    [list, left, idOf],
  );
}
