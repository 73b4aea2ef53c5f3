/*
 * Draws the three sortable column titles above a list of `FundingRow`s: coin, next rate and
 * annualized rate. It holds no sort of its own; a press works out the following sort with
 * `nextSort` and passes it to the parent, whose new `sort` prop then moves the marker.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { FeeRateSortKey, SortMethod } from '@/core/market/marketVocabulary';
import { SortItemView } from '@/ui/tickers/SortItemView';
import { arbitrageIds } from '../testIds';
import { RATE_WIDTH, useYearlyWidth } from './FundingRow';
import { type FeeRateSort, nextSort, type Period } from './fundingList';

const styles = StyleSheet.create({
  row: { paddingHorizontal: 16, flexDirection: 'row' },
  coin: { flex: 1 },
  rate: { width: RATE_WIDTH, justifyContent: 'flex-end' },
  yearly: { paddingLeft: 8, justifyContent: 'flex-end' },
});

interface Props {
  period: Period;
  sort: FeeRateSort;
  onSort: (sort: FeeRateSort) => void;
  /** Room that the rows leave free at their end. */
  inset?: number;
}

/** Titles of the columns for funding rates. */
export function ArbitrageHeader({ period, sort, onSort, inset = 0 }: Props) {
  const $st = useStr();
  // The same hook sets the width in `FundingRow`, so title and figures stay aligned on narrow
  // screens, too.
  const width = useYearlyWidth();
  const column = (key: FeeRateSortKey) => ({
    sortKey: key,
    state: sort.key === key ? sort.method : SortMethod.unknown,
    testID: arbitrageIds.sort(key),
    // From rate descending, a press on the rate gives ascending, and a press on the coin gives
    // coin ascending.
    onPress: () => onSort(nextSort(sort, key)),
  });
  // The rows have 16 points of padding, so an inset of 28 makes 44 here.
  return (
    <View style={[styles.row, { paddingRight: 16 + inset }]}>
      <View style={styles.coin}>
        <SortItemView title={$st('deposit_order_coin_title')} {...column(FeeRateSortKey.coin)} />
      </View>
      <SortItemView title={$st('fsa_order_next_rate')} style={styles.rate} {...column(FeeRateSortKey.rate)} />
      <SortItemView
        title={$st(period.title)}
        style={[styles.yearly, { width }]}
        {...column(FeeRateSortKey.annualized)}
      />
    </View>
  );
}
