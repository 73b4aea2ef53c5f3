import { createContext, type ReactNode, useContext, useEffect, useRef, useState } from 'react';
import { View, type ViewInstance } from 'react-native';
import { BehaviorSubject } from 'rxjs';
import { useSnapshot } from '@/lib/common/streamHooks';
import { followInView, WATCHES_ROWS } from '@/platform/inView';

type Ids = ReadonlySet<string>;

/** Ids of a list's rows that are on screen. `undefined` means all rows: there is no list, or it doesn't know yet. */
const VisibleItemsContext = createContext(new BehaviorSubject<Ids | undefined>(undefined));

export const VisibleItemsProvider = VisibleItemsContext.Provider;

/** Lets a list tell which rows are on screen. A change redraws only the rows that come and go, not the list. */
export function useVisibleItems<T extends { id: string }>() {
  const [state] = useState(() => {
    const ids = new BehaviorSubject<Ids | undefined>(undefined);
    const onViewableItemsChanged = ({ viewableItems }: { viewableItems: readonly { item: T }[] }) =>
      ids.next(new Set(viewableItems.map(({ item }) => item.id)));
    return { ids, onViewableItemsChanged: WATCHES_ROWS ? undefined : onViewableItemsChanged };
  });
  return state;
}

/** A row of a list that uses `useVisibleItems`. In browsers the row itself finds out whether it is on screen. */
export function VisibleRow({ id, children }: { id: string; children: ReactNode }) {
  const ids = useContext(VisibleItemsContext);
  const row = useRef<ViewInstance>(null);
  useEffect(() => {
    if (!WATCHES_ROWS) return;
    const tell = (isSeen: boolean) => {
      const others = [...(ids.value ?? [])].filter((other) => other !== id);
      ids.next(new Set(isSeen ? [...others, id] : others));
    };
    const stop = followInView(row.current, tell);
    return () => {
      stop();
      tell(false);
    };
  }, [ids, id]);
  return <View ref={row}>{children}</View>;
}

export function useIsVisible(id: string): boolean {
  const ids = useContext(VisibleItemsContext);
  return useSnapshot(ids, () => ids.value?.has(id) ?? true);
}
