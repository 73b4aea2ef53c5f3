import type { ComponentType, ReactElement, Ref } from 'react';
import { type FlatList, type FlatListProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import type { ListSource } from '@/lib/common/listSource';
import { RefreshFlatList, type RefreshFlatListHandle } from './RefreshFlatList';
import { ReqBaseType, useListLoads } from './useListLoads';

const styles = StyleSheet.create({ separator: { height: 1 } });

function Separator() {
  const theme = useTheme();
  return <View style={[styles.separator, { backgroundColor: theme.divider }]} />;
}

interface Props<T> extends ListSource<T> {
  renderItem: FlatListProps<T>['renderItem'];
  listType?: ReqBaseType;
  /** Called at the end of every load. Without it, a toast tells the user how the load went. */
  finishFetchData?: (isError: boolean) => void;
  keyExtractor?: (item: T, position: number) => string;
  /** Replaces the lines between the items; `null` leaves them out. */
  ItemSeparatorComponent?: ComponentType | null;
  ListHeaderComponent?: ReactElement;
  ListFooterComponent?: ReactElement;
  /** Text for an empty list, instead of "no data". */
  footerEmptyDataText?: string;
  /** Component for an empty list, if a text isn't enough. */
  footerEmptyDataComponent?: ReactElement;
  initialNumToRender?: number;
  /** Must always be the same function: lists can't change it. */
  onViewableItemsChanged?: FlatListProps<T>['onViewableItemsChanged'];
  /** How many screens of rows phones keep drawn, counting the visible one. */
  windowSize?: number;
  style?: StyleProp<ViewStyle>;
  listRef?: Ref<FlatList<T>>;
  refreshListRef?: Ref<RefreshFlatListHandle>;
  contentHeight?: number;
}

/** A list of pages from a server. Given the state of the requests, it loads, refreshes and reports by itself. */
export function CommonRefreshList<T>(props: Props<T>) {
  const { listType = ReqBaseType.ReqBaseListToken, ItemSeparatorComponent = Separator } = props;
  const { refreshState, shown, refresh, loadMore } = useListLoads({ ...props, listType });
  return (
    <RefreshFlatList
      ref={props.refreshListRef}
      listRef={props.listRef}
      data={shown}
      refreshState={refreshState}
      renderItem={props.renderItem}
      keyExtractor={props.keyExtractor ?? ((_, position) => `key${position}`)}
      ItemSeparatorComponent={ItemSeparatorComponent ?? undefined}
      ListHeaderComponent={props.ListHeaderComponent}
      ListFooterComponent={props.ListFooterComponent}
      footerEmptyDataText={props.footerEmptyDataText}
      footerEmptyDataComponent={props.footerEmptyDataComponent}
      initialNumToRender={props.initialNumToRender ?? 20}
      onViewableItemsChanged={props.onViewableItemsChanged}
      windowSize={props.windowSize}
      showsVerticalScrollIndicator={false}
      style={props.style}
      contentHeight={props.contentHeight}
      onHeaderRefresh={refresh}
      onFooterRefresh={loadMore}
    />
  );
}
