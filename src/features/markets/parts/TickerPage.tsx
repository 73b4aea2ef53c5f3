/*
 * Shows a named list of markets below a header that sorts it. `TickerPage` decides between the
 * list and suggested favourites, and `TickerList` takes the ordered symbols from
 * `useSortedSymbols` and draws them with `RowList`. Prices don't pass through here: each row
 * follows its own, as long as the page is active and the row visible.
 */
import { memo, useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { TickerPageName } from '@/core/market/marketVocabulary';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { MessageKey } from '@/locales/en';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { RowList } from '@/ui/lists/RowList';
import { Loaded } from '@/ui/loading/Loaded';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { useFavourites } from '../hooks/useFavourites';
import { useHands } from '../hooks/useHands';
import { useSortedSymbols } from '../hooks/useSortedSymbols';
import { useSymbolSortMethod } from '../marketContext';
import { openMarket } from '../openMarket';
import { marketIds } from '../testIds';
import { useFavouriteMenu } from './FavouriteMenu';
import { RecommendFavCoins } from './RecommendFavCoins';
import { TickerHeader } from './TickerHeader';
import { ROW_HEIGHT, TickerItem, useRowLook } from './TickerItem';
import { TokenListText, WHAT_ARE_TOKENS } from './TokenListText';
import { tokenSections } from './tokenSections';

const styles = StyleSheet.create({ page: { flex: 1 }, empty: { paddingTop: 80 } });

/**
 * Texts serve as their own keys, which works because each title and the link occur at most once in
 * a list.
 */
const keyOf = (row: SymbolRecord | MessageKey): string => (typeof row === 'string' ? row : row.symbol);

interface Props {
  /** Name of the list: a `TickerPageName` or a quote coin. */
  page: string;
  /** The page is in front. Only then do its prices change. */
  isActive: boolean;
}

function TickerList({ page, isActive }: Props) {
  const $st = useStr();
  const { open, isOpen, menu } = useFavouriteMenu();
  // The order of these hooks matters: the state of the menu goes into `useHands`, whose `isHeld`
  // goes into the sorting. `onHandled` closes the circle, as the list reports back through it.
  const { onHandled, isHeld } = useHands(isOpen);
  const symbols = useSortedSymbols(page, { isActive, isHeld });
  const look = useRowLook();
  const sort = useSymbolSortMethod();
  // Changes only with the look, the active state or `open`, so a new order of symbols alone leaves
  // the rows' props as they were.
  const renderRow = useCallback(
    (row: SymbolRecord | MessageKey, isVisible: boolean) =>
      typeof row === 'string' ? (
        <TokenListText text={row} />
      ) : (
        <TickerItem
          symbol={row}
          look={look}
          isVisible={isActive && isVisible}
          onPress={openMarket}
          onLongPress={open}
        />
      ),
    [look, isActive, open],
  );
  // Undefined means that the symbols aren't known yet, while an empty array is a known result with
  // a message of its own.
  if (!symbols) return <MarketsPending />;
  if (symbols.length === 0) {
    const text = $st(page === TickerPageName.PICKS ? 'market_list_no_picks' : 'trading_pair_not_found');
    return <ListEmptyView text={text} style={styles.empty} />;
  }
  // On the leverage page, titles are mixed in with the markets and the link comes last. Bases
  // `XRP3P` and `BTC3P` become five rows: `mainstream_area`, `BTC3P`, `other_3_area`, `XRP3P` and
  // the link. Texts take up `ROW_HEIGHT` like the markets.
  return (
    <>
      <RowList<SymbolRecord | MessageKey>
        // Each order of the rows has a key of its own, so a list that is sorted anew begins at its top.
        key={`${sort.key} ${sort.method}`}
        testID={marketIds.list(page)}
        rows={page === TickerPageName.LEVERAGE ? [...tokenSections(symbols), WHAT_ARE_TOKENS] : symbols}
        rowHeight={ROW_HEIGHT}
        renderRow={renderRow}
        keyExtractor={keyOf}
        onHandled={onHandled}
      />
      {menu}
    </>
  );
}

/** List of markets with live prices, to be sorted. The page of favourites suggests some if the user has none. */
export const TickerPage = memo(function TickerPage({ page, isActive }: Props) {
  const favourites = useFavourites(isActive);
  const list = (
    <View style={styles.page}>
      <TickerHeader page={page} />
      <TickerList page={page} isActive={isActive} />
    </View>
  );
  // Only the page of favourites waits for `favourites`. Until `list` is returned it is a mere
  // element, so nothing in it runs while suggestions are shown.
  if (page !== TickerPageName.PICKS) return list;
  return <Loaded of={favourites}>{(hasSome) => (hasSome ? list : <RecommendFavCoins isActive={isActive} />)}</Loaded>;
});
