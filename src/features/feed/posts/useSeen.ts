import { createContext, useContext, useState, useSyncExternalStore } from 'react';
import type { FlatListProps } from 'react-native';

/** The rows that people have had before their eyes. */
class Seen {
  private readonly ids = new Set<string>();
  private readonly listeners = new Set<() => void>();

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  has = (id: string): boolean => this.ids.has(id);

  add(ids: readonly string[]): void {
    if (ids.every(this.has)) return;
    for (const id of ids) this.ids.add(id);
    for (const listener of this.listeners) listener();
  }
}

/** Around a list whose rows load more once they come into view. */
export const SeenContext = createContext(new Seen());

export function useSeenRows<T>(idOf: (item: T) => string) {
  const [seen] = useState(() => new Seen());
  const [onViewableItemsChanged] = useState(
    (): NonNullable<FlatListProps<T>['onViewableItemsChanged']> =>
      ({ viewableItems }) =>
        seen.add(viewableItems.filter(({ item }) => item).map(({ item }) => idOf(item))),
  );
  return { seen, onViewableItemsChanged };
}

/** Whether a row has come into view. */
export function useIsSeen(id: string): boolean {
  const seen = useContext(SeenContext);
  return useSyncExternalStore(seen.subscribe, () => seen.has(id));
}
