import { type ReactElement, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import type { FlatList, FlatListProps } from 'react-native';
import { map, type Observable } from 'rxjs';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { useAppSelector } from '@/core/store/AppState';
import { useFeedPages } from '@/features/feed';
import { type ContentQuery, expertCalls } from '@/lib/trade/api/expertCalls';
import { SignalStatus, type WireContent } from '@/lib/trade/wireExperts';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import type { RefreshFlatListHandle } from '@/ui/lists/RefreshFlatList';
import { getItemId, isSignal, isSupportedFeedItem } from '../signals/signals';
import { ContentItem } from './ContentItem';
import { openContent } from './openContent';

interface Props {
  query: ContentQuery;
  /** Name of the list. Another name says that the same query now brings another list. */
  name?: string;
  emptyText: string;
  /** Shown instead of `emptyText`, to offer the user something else. */
  emptyView?: ReactElement;
  header?: ReactElement;
  /** Shows a button beside each post that follows its author, for lists of experts whom the user may not know. */
  canFollow?: boolean;
  /** Each value makes the list scroll to its top and load again. */
  refreshes?: Observable<unknown>;
}

function useRefreshes(refreshes: Observable<unknown> | undefined) {
  const listRef = useRef<FlatList<WireContent>>(null);
  const refreshListRef = useRef<RefreshFlatListHandle>(null);
  useEffect(() => {
    const subscription = refreshes?.subscribe(() => {
      listRef.current?.scrollToOffset({ offset: 0 });
      refreshListRef.current?.onHeaderRefresh();
    });
    return () => subscription?.unsubscribe();
  }, [refreshes]);
  return { listRef, refreshListRef };
}

/** Reports each post once after it has been on the screen. */
function useSeenReports() {
  const [onViewableItemsChanged] = useState((): NonNullable<FlatListProps<WireContent>['onViewableItemsChanged']> => {
    const reported = new Set<string>();
    return ({ viewableItems }) => {
      for (const { item } of viewableItems) {
        if (!item || isSignal(item) || reported.has(getItemId(item))) continue;
        reported.add(getItemId(item));
        ReportUtils.reportFeedListKOLContentScan(getItemId(item));
      }
    };
  });
  return onViewableItemsChanged;
}

/** List of what experts have written and what their bots have done, newest first. */
export default function ContentList({ query, emptyText, emptyView, header, canFollow, refreshes, ...props }: Props) {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const name = JSON.stringify([query, props.name]);
  // The posts say what the signed-in user likes, so another user needs another list.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the name tells when it is another list
  const read = useCallback(
    (token?: string) =>
      expertCalls
        .queryContentList(query, userId !== undefined, token)
        .pipe(map((page) => ({ ...page, items: page.items.filter(isSupportedFeedItem) }))),
    [name, userId],
  );
  const pages = useFeedPages({ read, idOf: getItemId });
  const ended = useMemo(
    () =>
      new Set(
        pages.list
          .filter(isSignal)
          .filter(({ result }) => result.action === SignalStatus.closed)
          .map(({ result }) => result.qv_order_id),
      ),
    [pages.list],
  );
  const onViewableItemsChanged = useSeenReports();
  const refs = useRefreshes(refreshes);
  return (
    <CommonRefreshList
      {...pages}
      {...refs}
      keyExtractor={getItemId}
      footerEmptyDataText={emptyText}
      footerEmptyDataComponent={emptyView}
      ListHeaderComponent={header}
      onViewableItemsChanged={onViewableItemsChanged}
      renderItem={({ item }) => (
        <ContentItem
          item={item}
          canFollow={canFollow}
          hasEnded={isSignal(item) && ended.has(item.result.qv_order_id)}
          onOpen={() => openContent(item)}
        />
      )}
    />
  );
}
