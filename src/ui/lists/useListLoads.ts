import { useEffect, useRef, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { ListSource, PageParams } from '@/lib/common/listSource';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import { toast } from '../overlays/toast';
import { RefreshState } from './RefreshFlatList';

/** Ways in which a source's requests follow each other. */
export const ReqBaseType = {
  /** Each page comes with a token for the next one. */
  ReqBaseListToken: 0,
  /** Pages are numbered from 1. */
  ReqBaseListPage: 1,
  /** There is a single record, and no pages. */
  ReqBaseDetail: 2,
} as const;
export type ReqBaseType = (typeof ReqBaseType)[keyof typeof ReqBaseType];

interface ListLoadsOptions<T> extends ListSource<T> {
  listType: ReqBaseType;
  /** Called at the end of every load, instead of showing a toast. */
  finishFetchData?: (isError: boolean) => void;
}

const NOTHING: readonly never[] = [];

const firstPage = (type: ReqBaseType): PageParams => (type === ReqBaseType.ReqBaseListPage ? { next_page: 1 } : {});

function nextPage<T>({ listType, next_page, next_page_token }: ListLoadsOptions<T>): PageParams {
  if (listType === ReqBaseType.ReqBaseListPage) return { next_page };
  return listType === ReqBaseType.ReqBaseListToken ? { next_page_token } : {};
}

/**
 * Drives a list of pages by the state of its source: the rows on the screen, and the requests at a pull or at the end
 * of the list.
 */
export function useListLoads<T>(options: ListLoadsOptions<T>) {
  const { listType, setParams, loading, isError, hasMore } = options;
  // A source that has no answer yet often makes a new empty list at each draw.
  const list = options.list.length === 0 ? NOTHING : options.list;
  const $st = useStr();
  const [refreshState, setRefreshState] = useState<RefreshState>(RefreshState.HeaderRefreshing);
  const [shown, setShown] = useState<readonly T[]>([]);
  const request = useRef<'none' | 'byItself' | 'byUser'>('none');
  const latest = useRef(options);
  useEffect(() => {
    latest.current = options;
  });

  // The source has changed and isn't loading: a request has ended, or the screen itself has changed an item.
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
    // Another source has other items, so the old ones go.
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
