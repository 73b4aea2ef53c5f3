import {
  type ReactElement,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
} from 'react';
import { FlatList, type FlatListProps, Platform, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { drawWhileBusy } from '@/platform/listWork';
import { Spinner } from '@/ui/loading/Spinner';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { LoadingView } from '../loading/LoadingView';
import { Text } from '../text/Text';
import { ListNotice } from './ListNotice';
import { RefreshControl } from './RefreshControl';
import { listIds } from './testIds';
import { useEndByScroll } from './useEndByScroll';
import { useFilling } from './useFilling';
import { useKeptRows } from './useKeptRows';

export const RefreshState = {
  Idle: 0,
  /** The first page is loading, at the start or after a pull. */
  HeaderRefreshing: 1,
  /** Another page is loading. */
  FooterRefreshing: 2,
  NoMoreData: 3,
  Failure: 4,
  EmptyData: 5,
} as const;
export type RefreshState = (typeof RefreshState)[keyof typeof RefreshState];

const { Idle, HeaderRefreshing, FooterRefreshing, NoMoreData, Failure, EmptyData } = RefreshState;

/**
 * Whether rows stay drawn, as in a browser. If rows came and went at the end of a list, its height would change, the
 * browser would scroll to the new end, and so on forever. Such a list notices late that its end is reached, so its
 * scrolling is watched as well.
 */
const STAYS = Platform.OS === 'web';

/** Estimated height of rows that were never on the screen. The browser remembers the height of the others. */
const UNSEEN_HEIGHT = 200;
/**
 * Lets the browser skip the layout of rows that aren't visible. Otherwise a touch would cost as much as all rows
 * together.
 */
const unseen = { contentVisibility: 'auto', containIntrinsicHeight: `auto ${UNSEEN_HEIGHT}px` } as ViewStyle;

const StayingRow = ({ style, ...props }: ViewProps) => <View {...props} style={[style, unseen]} />;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    alone: { paddingTop: 100, paddingBottom: 50, alignItems: 'center', justifyContent: 'center' },
    boxed: { paddingTop: 0, paddingBottom: 0 },
    loading: { height: 122 },
    idle: { height: 44 },
    bar: { height: 50, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
    barText: { fontSize: 12, color: theme.accentSub },
    retry: { height: 44, alignItems: 'center', justifyContent: 'center' },
    retryText: { fontSize: 14, color: theme.accentSub },
    noticeText: { fontSize: 12 },
  });

interface FooterProps {
  /** Height in which the notice of an empty list is centred. */
  contentHeight?: number;
  footerRefreshingText?: string;
  footerFailureText?: string;
  footerNoMoreDataText?: string;
  footerEmptyDataText?: string;
  footerNoDataRefreshingComponent?: ReactNode;
  footerNoDataFailureComponent?: ReactNode;
  footerRefreshingComponent?: ReactNode;
  footerFailureComponent?: ReactNode;
  footerNoMoreDataComponent?: ReactNode;
  footerEmptyDataComponent?: ReactNode;
}

export interface RefreshFlatListHandle {
  onHeaderRefresh(): void;
  onEndReached(): void;
}

export interface RefreshFlatListProps<T>
  extends FooterProps,
    Omit<FlatListProps<T>, 'data' | 'onRefresh' | 'refreshing' | 'onEndReached'> {
  ref?: Ref<RefreshFlatListHandle>;
  data: readonly T[];
  refreshState: RefreshState;
  listRef?: Ref<FlatList<T>>;
  /** Called to load the first page again. Without it, the list can't be pulled down. */
  onHeaderRefresh?: (state: RefreshState) => void;
  /** Called to load the next page. */
  onFooterRefresh?: (state: RefreshState) => void;
  /** Called at every pull, whatever the state. */
  onRefresh?: () => void;
  /** Called at every end of the list, whatever the state. */
  onEndReached?: () => void;
  /** Replaces the footers of all states. */
  ListFooterComponent?: ReactElement;
}

interface StateFooterProps extends FooterProps {
  state: RefreshState;
  isEmpty: boolean;
  onReload: () => void;
  onMore: () => void;
}

/** Fills a list without rows: it is loading, it has failed, or it is empty. */
function LonelyFooter({ state, contentHeight, onReload, ...props }: StateFooterProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const place = [styles.alone, contentHeight !== undefined && [styles.boxed, { height: contentHeight }]];
  if (state === HeaderRefreshing) {
    return (
      <View style={place} testID={listIds.loading}>
        {props.footerNoDataRefreshingComponent ?? <LoadingView style={styles.loading} />}
      </View>
    );
  }
  if (state === Failure) {
    const text = props.footerFailureText ?? $st('touch_reload');
    return (
      <TouchableOpacity testID={listIds.retry} style={place} onPress={onReload}>
        {props.footerNoDataFailureComponent ?? <ListNotice text={text} gap={20} textStyle={styles.noticeText} />}
      </TouchableOpacity>
    );
  }
  const text = props.footerEmptyDataText ?? $st('no_data');
  return (
    <View style={place} testID={listIds.empty}>
      {props.footerEmptyDataComponent ?? <ListNotice text={text} />}
    </View>
  );
}

function StateFooter(props: StateFooterProps) {
  const { state, isEmpty } = props;
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  if (state === EmptyData || (isEmpty && (state === HeaderRefreshing || state === Failure))) {
    return <LonelyFooter {...props} />;
  }
  if (state === HeaderRefreshing) return null;
  if (state === FooterRefreshing) {
    return (
      props.footerRefreshingComponent ?? (
        <View style={styles.bar} testID={listIds.loading}>
          <Spinner size="small" color={theme.accentSub} />
          <Text style={styles.barText}>{props.footerRefreshingText ?? $st('loading_more_data')}</Text>
        </View>
      )
    );
  }
  if (state === NoMoreData) {
    return (
      props.footerNoMoreDataComponent ?? (
        <View style={styles.bar} testID={listIds.noMore}>
          <Text style={styles.barText}>{props.footerNoMoreDataText ?? $st('loading_no_more_data')}</Text>
        </View>
      )
    );
  }
  if (state === Failure) {
    return (
      <TouchableOpacity testID={listIds.retry} onPress={props.onMore}>
        {props.footerFailureComponent ?? (
          <View style={styles.retry}>
            <Text style={styles.retryText}>{props.footerFailureText ?? $st('touch_reload')}</Text>
          </View>
        )}
      </TouchableOpacity>
    );
  }
  return <View style={styles.idle} />;
}

/** A list that refreshes when it is pulled down, loads more at its end, and shows its state in the footer. */
export function RefreshFlatList<T>({
  ref,
  data,
  refreshState,
  listRef,
  onHeaderRefresh,
  onFooterRefresh,
  onRefresh,
  onEndReached,
  renderItem,
  ListFooterComponent,
  ...props
}: RefreshFlatListProps<T>) {
  useEffect(drawWhileBusy, []);
  const isEmpty = data.length === 0;
  const reload = () => onHeaderRefresh?.(HeaderRefreshing);
  // The end of the list can be reported twice before the caller says that it is loading.
  const isAsked = useRef(false);
  useLayoutEffect(() => {
    isAsked.current = false;
  });
  const loadMore = () => {
    if (isAsked.current) return;
    isAsked.current = true;
    onFooterRefresh?.(FooterRefreshing);
  };
  const handlePull = () => {
    onRefresh?.();
    if (refreshState !== HeaderRefreshing && refreshState !== FooterRefreshing) reload();
  };
  const handleEnd = () => {
    onEndReached?.();
    if (!isEmpty && refreshState === Idle) loadMore();
  };
  const filling = useFilling(data.length, refreshState === Idle ? loadMore : undefined, props);
  const more = isEmpty ? undefined : loadMore;
  const handleScroll = useEndByScroll(
    { more: STAYS && refreshState === Idle ? more : undefined, retry: refreshState === Failure ? more : undefined },
    props.onScroll,
  );
  useImperativeHandle(ref, () => ({ onHeaderRefresh: handlePull, onEndReached: handleEnd }));
  const isPulledDown = refreshState === HeaderRefreshing && !isEmpty;
  return (
    <FlatList
      onEndReachedThreshold={1}
      disableVirtualization={STAYS}
      keyboardShouldPersistTaps="handled"
      CellRendererComponent={STAYS ? StayingRow : undefined}
      {...props}
      {...filling}
      renderItem={useKeptRows(renderItem)}
      onScroll={handleScroll}
      ref={listRef}
      data={data}
      onEndReached={handleEnd}
      refreshControl={onHeaderRefresh && <RefreshControl refreshing={isPulledDown} onRefresh={handlePull} />}
      ListFooterComponent={
        ListFooterComponent ?? (
          <StateFooter {...props} state={refreshState} isEmpty={isEmpty} onReload={reload} onMore={loadMore} />
        )
      }
    />
  );
}
