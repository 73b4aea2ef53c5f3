import { useEffect, useState } from 'react';
import type { ListSource } from '@/lib/common/listSource';
import { RefreshState } from '@/ui/lists/RefreshFlatList';

export interface ShownPages<T> {
  items: readonly T[];
  state: RefreshState;
  /** Reads the list again from its first page. */
  reload: () => void;
  more: () => void;
}

function stateOf<T>({ list, loading, isError, hasMore }: ListSource<T>, isForMore: boolean): RefreshState {
  if (loading) return isForMore ? RefreshState.FooterRefreshing : RefreshState.HeaderRefreshing;
  if (isError) return RefreshState.Failure;
  if (list.length === 0) return RefreshState.EmptyData;
  return hasMore ? RefreshState.Idle : RefreshState.NoMoreData;
}

/** Makes a list load when it is first shown, and keep its rows while another list is shown in its place. */
export function useShownPages<T>(source: ListSource<T>, isShown: boolean): ShownPages<T> {
  const { list, setParams, next_page_token } = source;
  const isNew = list.length === 0;
  const [isForMore, setForMore] = useState(false);
  const ask = (params: Parameters<typeof setParams>[0]) => {
    setForMore(params.next_page_token !== undefined);
    setParams(params);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: an empty answer is no reason to ask again
  useEffect(() => {
    if (isShown && isNew) setParams({});
  }, [isShown, setParams]);
  return {
    items: list,
    state: stateOf(source, isForMore),
    reload: () => ask({}),
    more: () => ask({ next_page_token }),
  };
}
