import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { SortMethod, SymbolSortKey } from '@/core/market/marketVocabulary';
import { type SymbolSort, sortedBy } from '@/core/market/symbolLists';
import { useZeroFeeSymbols } from '@/core/market/zeroFees';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerMap } from '@/lib/quotation/ticker';
import { ListNotice } from '@/ui/lists/ListNotice';
import { RowList } from '@/ui/lists/RowList';
import { SortItemView } from '@/ui/tickers/SortItemView';
import { pickerIds } from '../testIds';
import { CHANGE_WIDTH, PICKER_ROW_HEIGHT, STAR_WIDTH, SymbolPickerItem } from './SymbolPickerItem';

const { asc, desc, unknown } = SortMethod;
const FIRST_SORT: SymbolSort = { key: SymbolSortKey.vol, method: desc };

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { height: 40, paddingLeft: 16, paddingRight: STAR_WIDTH, flexDirection: 'row', alignItems: 'center' },
  pair: { flex: 1 },
  changed: { width: CHANGE_WIDTH, justifyContent: 'flex-end' },
  empty: { paddingTop: 80 },
});

export interface PickerListProps {
  /** Name of the list: a quote coin or a `TickerPageName`. */
  pageKey: string;
  tickers: TickerMap;
  onItemClick: (symbol: SymbolRecord) => void;
}

/** List of markets to choose from, to be sorted by its columns. New prices don't move its rows. */
export function ItemList({
  pageKey,
  symbols,
  tickers,
  onItemClick,
}: PickerListProps & { symbols: readonly SymbolRecord[] }) {
  const $st = useStr();
  const zeroFeePairs = useZeroFeeSymbols();
  // The prices at the time of the press are kept for the order: later ones would move the row that the user reaches
  // for.
  const [{ sort, sortTickers }, setSort] = useState({ sort: FIRST_SORT, sortTickers: tickers });
  const rows = useMemo(() => sortedBy(sort, symbols)(sortTickers), [sort, symbols, sortTickers]);
  const renderRow = useCallback(
    (item: SymbolRecord) => (
      <SymbolPickerItem
        item={item}
        ticker={tickers.get(item.symbol)}
        zeroFeePairs={zeroFeePairs}
        onPress={onItemClick}
      />
    ),
    [tickers, zeroFeePairs, onItemClick],
  );
  // All columns share one direction: each press reverses it, whichever column it is on.
  const sortBy = (key: SymbolSortKey) =>
    setSort({ sort: { key, method: sort.method === asc ? desc : asc }, sortTickers: tickers });
  const column = (key: SymbolSortKey) => ({
    sortKey: key,
    state: sort.key === key ? sort.method : unknown,
    onPress: sortBy,
    testID: pickerIds.sort(key),
  });
  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <View style={styles.pair}>
          <SortItemView title={$st('sort_pair')} {...column(SymbolSortKey.pair)} />
        </View>
        <SortItemView title={$st('sort_price')} {...column(SymbolSortKey.price)} />
        <SortItemView title={$st('sort_changed')} style={styles.changed} {...column(SymbolSortKey.changed)} />
      </View>
      {rows.length === 0 ? (
        <ListNotice text={$st('market_list_no_picks')} style={styles.empty} />
      ) : (
        <RowList
          key={`${sort.key} ${sort.method}`}
          testID={pickerIds.list(pageKey)}
          rows={rows}
          rowHeight={PICKER_ROW_HEIGHT}
          renderRow={renderRow}
        />
      )}
    </View>
  );
}
