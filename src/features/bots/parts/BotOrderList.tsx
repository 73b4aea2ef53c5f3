/*
 * Draws the running bots in a refreshable list and tells the cards which rows are on screen.
 * `useVisibleItems` collects the ids that the list reports, and `VisibleItemsProvider` hands them
 * to the rows. The list is mounted even without bots, so the header and the pull to refresh
 * remain; placeholders, failure or `empty` then go into its footer.
 */
import { type ReactElement, useRef, useState } from 'react';
import { type FlatList, type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import type { RequestFailure } from '@/lib/common/failure';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { BackToTopButton, showTopViewHeight } from '@/ui/buttons/BackToTopButton';
import { OutdatedNote } from '@/ui/lists/OutdatedNote';
import { RefreshFlatList, RefreshState } from '@/ui/lists/RefreshFlatList';
import { Loaded } from '@/ui/loading/Loaded';
import { BotCard } from '../card/BotCard';
import { useVisibleItems, VisibleItemsProvider, VisibleRow } from '../card/visibleItems';
import { usePraise } from '../hooks/usePraise';
import { botIds } from '../testIds';
import { BotListLoading } from './BotListLoading';

const keyOf = ({ id }: BotOrder) => id;

const renderBot = ({ item }: { item: BotOrder }) => (
  <VisibleRow id={item.id}>
    <BotCard bot={item} />
  </VisibleRow>
);

/**
 * Any sliver of a row, from one percent on, counts as visible. The object is a constant because a
 * `FlatList` doesn't support a change of its viewability settings while mounted.
 */
const VISIBILITY = { itemVisiblePercentThreshold: 1 };
const styles = StyleSheet.create({ fill: { flex: 1 }, note: { marginHorizontal: 12, marginBottom: 12 } });

interface Props {
  bots: readonly BotOrder[];
  state: RefreshState;
  /** Why the last reading failed. */
  failure?: RequestFailure;
  /**
   * Part of the list's content, so it scrolls away with the cards.
   */
  header: ReactElement;
  /** Stands in place of the list while there are no bots. */
  empty: ReactElement;
  onReload: () => void;
  onScroll: (offset: number) => void;
}

/** Running bots as cards. Only those on screen follow prices. */
export function BotOrderList({ bots, state, failure, header, empty, onReload, onScroll }: Props) {
  const list = useRef<FlatList<BotOrder>>(null);
  const [isFar, setFar] = useState(false);
  usePraise(bots);
  const { ids, onViewableItemsChanged } = useVisibleItems<BotOrder>();
  // Runs for each scroll event, but `setFar` renders anew only when the offset crosses the
  // threshold, since the same boolean again changes nothing. That render also reads `list.current`
  // for the button, which is set by then because only a mounted list can scroll.
  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { y } = nativeEvent.contentOffset;
    setFar(y > showTopViewHeight);
    onScroll(y);
  };
  // Used only while there are no bots. The empty array counts as an answer only in the state
  // `EmptyData`; before that, `data` stays undefined, so users aren't told that they have no bots
  // while the first reading is under way. During a refresh the old failure is held back as well,
  // so a retry doesn't go on showing it.
  const known = {
    data: state === RefreshState.EmptyData ? bots : undefined,
    failure: state === RefreshState.HeaderRefreshing ? undefined : failure,
    reload: onReload,
  };
  return (
    <VisibleItemsProvider value={ids}>
      <View style={styles.fill}>
        <RefreshFlatList
          testID={botIds.list}
          listRef={list}
          data={bots}
          refreshState={state}
          renderItem={renderBot}
          keyExtractor={keyOf}
          ListHeaderComponent={
            <>
              {header}
              <OutdatedNote of={{ data: bots, failure }} style={styles.note} />
            </>
          }
          ListFooterComponent={
            bots.length === 0 ? (
              <Loaded of={known} empty={empty} waiting={<BotListLoading />}>
                {() => null}
              </Loaded>
            ) : undefined
          }
          onHeaderRefresh={onReload}
          onScroll={handleScroll}
          scrollEventThrottle={16}
          initialNumToRender={3}
          maxToRenderPerBatch={4}
          windowSize={5}
          viewabilityConfig={VISIBILITY}
          onViewableItemsChanged={onViewableItemsChanged}
        />
        {isFar && <BackToTopButton listRef={list.current} />}
      </View>
    </VisibleItemsProvider>
  );
}
