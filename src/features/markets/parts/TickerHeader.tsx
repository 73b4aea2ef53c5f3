/*
 * Draws the column titles of a market list and lets them change its order. The current order and
 * the price type come from the market context, so the header and the lists below the same provider
 * agree. A press hands the column's key to sortBy, which works out the next order and stores it in
 * the context; the titles then render from that.
 */
import { StyleSheet, View } from 'react-native';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { MarketPriceType, SortMethod, SymbolSortKey, TickerPageName } from '@/core/market/marketVocabulary';
import { quoteOfPage } from '@/core/market/symbolLists';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';
import { SortItemView } from '@/ui/tickers/SortItemView';
import { useMarketPriceType, useSorting } from '../marketContext';
import { marketIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    header: { height: 40, paddingHorizontal: 15, flexDirection: 'row', alignItems: 'center' },
    slash: { marginHorizontal: 4, fontSize: 12, color: theme.accentSub },
    space: { flex: 1 },
    changed: { width: 92, justifyContent: 'flex-end' },
  });

/** Titles of the columns of a market list. A press sorts by a column, the next press reverses the order. */
export function TickerHeader({ page }: { page: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Used for the price badge when prices are in fiat; otherwise the badge is the quote coin of the
  // page.
  const { currency } = useExchangeRate();
  const priceType = useMarketPriceType();
  // Outside a provider the context's setter does nothing, so there the titles keep showing the
  // default order by pair.
  const [sort, sortBy] = useSorting();
  // Props that the titles share. Just the sorted column gets a direction, the others get unknown.
  // With price sorted down, price shows down while pair, vol and changed show unknown.
  const column = (key: SymbolSortKey) => ({
    sortKey: key,
    state: sort.key === key ? sort.method : SortMethod.unknown,
    onPress: sortBy,
    testID: marketIds.sort(key),
  });
  // Pair and volume share one column, and one of them shows the indicator: pair when sorted by
  // pair, volume in all other cases. Sorted by price, volume therefore shows an indicator in the
  // unknown state.
  const isByPair = sort.key === SymbolSortKey.pair;
  return (
    <View style={styles.header}>
      <SortItemView title={$st('sort_pair')} showIndicator={isByPair} {...column(SymbolSortKey.pair)} />
      {page !== TickerPageName.LEVERAGE && (
        <>
          <Text style={styles.slash}>/</Text>
          <SortItemView title={$st('sort_vol')} showIndicator={!isByPair} {...column(SymbolSortKey.vol)} />
        </>
      )}
      <View style={styles.space} />
      <SortItemView
        title={$st('sort_price')}
        badge={priceType === MarketPriceType.fiat ? currency : quoteOfPage(page)}
        {...column(SymbolSortKey.price)}
      />
      <SortItemView title={$st('sort_changed')} style={styles.changed} {...column(SymbolSortKey.changed)} />
    </View>
  );
}
