import { createContext, useContext, useState } from 'react';
import { BehaviorSubject } from 'rxjs';
import { useSnapshot } from '@/lib/common/streamHooks';

type Ids = ReadonlySet<string>;

/** What is on screen of a list; without a list around it, or before it knows, everything. */
const VisibleItemsContext = createContext(new BehaviorSubject<Ids | undefined>(undefined));

export const VisibleItemsProvider = VisibleItemsContext.Provider;

/** A list tells what is on screen without being drawn again: only the rows that come and go are. */
export function useVisibleItems<T extends { id: string }>() {
  const [state] = useState(() => {
    const ids = new BehaviorSubject<Ids | undefined>(undefined);
    return {
      ids,
      onViewableItemsChanged: ({ viewableItems }: { viewableItems: readonly { item: T }[] }) =>
        ids.next(new Set(viewableItems.map(({ item }) => item.id))),
    };
  });
  return state;
}

export function useIsVisible(id: string): boolean {
  const ids = useContext(VisibleItemsContext);
  return useSnapshot(ids, () => ids.value?.has(id) ?? true);
}
