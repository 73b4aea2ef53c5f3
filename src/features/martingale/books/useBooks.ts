import { useEffect, useReducer, useState } from 'react';
import { useTradeAPI } from '@/core/market/providerHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import type { OrderParamsFavType } from '@/lib/trade/wireBotSettings';
import { RefreshState } from '@/ui/lists/RefreshFlatList';
import { type MartingaleDIYBook, readBook } from './book';

interface Books {
  list: readonly MartingaleDIYBook[];
  state: RefreshState;
}

/** The saved ladders of one mode. They are read each time that the page comes to the front: one may have been deleted. */
export function useBooks(type: OrderParamsFavType | undefined): Books & { refresh: () => void } {
  const api = useTradeAPI();
  const isFocused = usePageFocused();
  const [attempt, refresh] = useReducer((count: number) => count + 1, 0);
  const [books, setBooks] = useState<Books>({ list: [], state: RefreshState.HeaderRefreshing });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt asks again
  useEffect(() => {
    if (!isFocused || !type) return;
    setBooks(({ list }) => ({ list, state: RefreshState.HeaderRefreshing }));
    const reading = api.orderFavParamsList(type).subscribe({
      next: (list) =>
        setBooks({ list: list.map(readBook), state: list.length > 0 ? RefreshState.Idle : RefreshState.EmptyData }),
      error: () => setBooks(({ list }) => ({ list, state: RefreshState.Failure })),
    });
    return () => reading.unsubscribe();
  }, [api, type, isFocused, attempt]);
  return { ...books, refresh };
}
