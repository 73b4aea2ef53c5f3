import { useEffect, useRef, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { ListSource, PageParams } from '@/lib/common/listSource';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import { toast } from '../overlays/toast';
import { RefreshState } from './RefreshFlatList';

/** How a source's requests are chained. */
export const ReqBaseType = {
  /** Each page brings a token for the next one. */
  ReqBaseListToken: 0,
  /** Pages are numbered from 1. */
  ReqBaseListPage: 1,
  /** One record. */
  ReqBaseDetail: 2,
} as const;
export type ReqBaseType = (typeof ReqBaseType)[keyof typeof ReqBaseType];

interface ListLoadsOptions<T> extends ListSource<T> {
  listType: ReqBaseType;
  /** Takes the place of the toasts. */
  finishFetchData?: (isError: boolean) => void;
}

const NOTHING: readonly never[] = [];

const firstPage = (type: ReqBaseType): PageParams => (type === ReqBaseType.ReqBaseListPage ? { next_page: 1 } : {});

function nextPage<T>({ listType, next_page, next_page_token }: ListLoadsOptions<T>): PageParams {
  if (listType === ReqBaseType.ReqBaseListPage) return { next_page };
  return listType === ReqBaseType.ReqBaseListToken ? { next_page_token } : {};
}

/** Drives a paged list by the state of its source: what is shown, and what a pull or the end of the list asks for. */
export function useListLoads<T>(options: ListLoadsOptions<T>) {
  const { listType, setParams, loading, isError, hasMore } = options;
  // A source without an answer often makes a new empty list at each draw.
  const list = options.list.length === 0 ? NOTHING : options.list;
  const $st = useStr();
  const [refreshState, setRefreshState] = useState<RefreshState>(RefreshState.HeaderRefreshing);
  const [shown, setShown] = useState<readonly T[]>([]);
  const request = useRef<'none' | 'byItself' | 'byUser'>('none');
  const latest = useRef(options);
  useEffect(() => {
    latest.current = options;
  });

  // The source stands still and is not as it was: its request has ended, or the screen itself changed an item.
  // biome-ignore lint/correctness/useExhaustiveDependencies: whether more pages follow is part of the answer
  useEffect(() => {
    if (loading) return;
    const asked = request.current;
    request.current = 'none';
    const isAnswer = asked !== 'none';
    const { finishFetchData, error } = latest.current;
    if (isAnswer && finishFetchData) finishFetchData(isError);
    else if (isAnswer && isError) toast(formatterToString(error));
    else if (asked === 'byUser') toast($st('feed_refresh_success_toast'));
    setShown(list);
    if (isError) setRefreshState(RefreshState.Failure);
    else setRefreshState(list.length === 0 ? RefreshState.EmptyData : RefreshState.Idle);
  }, [loading, list, isError, hasMore, $st]);

  useEffect(() => {
    request.current = 'byItself';
    setRefreshState(RefreshState.HeaderRefreshing);
    // Another source has other items.
    setShown(NOTHING);
    setParams(firstPage(listType));
  }, [listType, setParams]);

  return {
    refreshState,
    shown,
    refresh() {
      request.current = 'byUser';
      setRefreshState(RefreshState.HeaderRefreshing);
      setParams(firstPage(listType));
    },
    loadMore() {
      if (!hasMore) {
        setRefreshState(RefreshState.NoMoreData);
        return;
      }
      request.current = 'byItself';
      setRefreshState(RefreshState.FooterRefreshing);
      setParams(nextPage(options));
    },
  };
}
