import { type ReactElement, useCallback, useMemo, useState } from 'react';
import type { FlatListProps } from 'react-native';
import { map } from 'rxjs';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { useAppSelector } from '@/core/store/AppState';
import { useFeedPages } from '@/features/feed';
import { type ContentQuery, expertCalls } from '@/lib/trade/api/expertCalls';
import { SignalStatus, type WireContent } from '@/lib/trade/wireExperts';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { passEmptyPages } from '@/ui/lists/useTokenPages';
import { getItemId, isSignal, isSupportedFeedItem } from '../signals/signals';
import { ContentItem } from './ContentItem';
import { openContent } from './openContent';

interface Props {
  query: ContentQuery;
  emptyText: string;
  header?: ReactElement;
}

/** Reports each post once that people have had before their eyes. */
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

/** What experts have written and what their bots have done, newest first. */
export default function ContentList({ query, emptyText, header }: Props) {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const name = JSON.stringify(query);
  // Likes are the reader's own: another reader reads another list.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the name tells when it is another list
  const read = useCallback(
    (first?: string) =>
      passEmptyPages(
        (token) =>
          expertCalls
            .queryContentList(query, userId !== undefined, token)
            .pipe(map((page) => ({ ...page, items: page.items.filter(isSupportedFeedItem) }))),
        first,
      ),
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
  return (
    <CommonRefreshList
      {...pages}
      keyExtractor={getItemId}
      footerEmptyDataText={emptyText}
      ListHeaderComponent={header}
      onViewableItemsChanged={onViewableItemsChanged}
      renderItem={({ item }) => (
        <ContentItem
          item={item}
          hasEnded={isSignal(item) && ended.has(item.result.qv_order_id)}
          onOpen={() => openContent(item)}
        />
      )}
    />
  );
}
