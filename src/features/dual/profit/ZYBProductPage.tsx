/*
 * Shows the products of one group as a table below a reward chart, with column titles that change
 * the order. The group from the route goes into a live query, whose products are sorted in memory
 * by the order kept in state. One product of the sorted list is the chosen one: it is drawn on the
 * chart and marked in the table. Pressing a row only changes that choice, while the row's button
 * goes straight to the investment and hands over the list's reload for a product that is no longer
 * available.
 */
import { useMemo, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { SortMethod } from '@/core/market/marketVocabulary';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { priceText } from '@/lib/common/figures';
import type { DualProduct } from '@/lib/earn/dualFigures';
import { DualInvestTag } from '@/lib/earn/wireDual';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Card } from '@/ui/layout/Card';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshControl } from '@/ui/lists/RefreshControl';
import { Loaded } from '@/ui/loading/Loaded';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { SortItemView } from '@/ui/tickers/SortItemView';
import { useInvest } from '../invest/useInvest';
import { useTimeLeft } from '../parts/times';
import { NoProducts } from '../products/NoProducts';
import { DCFMRewardChartView } from '../products/RewardCard';
import { useDualCoinProducts } from '../products/useDualProducts';
import type { DualGroup } from '../routes';
import { dualProfitIds } from '../testIds';
import { DualCoinSortKey, nextOrder, type ProductOrder, sortProducts } from './sortProducts';

/**
 * The row carries a transparent border from the start, so choosing it only changes colours and the
 * layout doesn't jump by the border's width. The button's width is used by the header too, which
 * keeps the titles above their figures.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { padding: 12, paddingBottom: 40 },
    header: { flexDirection: 'row', gap: 8, paddingHorizontal: 12, marginTop: 8 },
    row: {
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: 12,
      marginBottom: 8,
      borderRadius: 12,
      borderWidth: 1,
      borderColor: 'transparent',
      backgroundColor: theme.card,
    },
    chosen: { borderColor: theme.primary, backgroundColor: theme.primarySub },
    figures: { flex: 1, flexDirection: 'row', alignItems: 'center', alignSelf: 'stretch', gap: 8 },
    column: { flex: 1 },
    figure: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    button: { width: 64 },
  });

interface RowProps {
  product: DualProduct;
  isChosen: boolean;
  onItemPress: () => void;
  onInvest: () => void;
}

/** Row of a product. A press shows the product on the chart, the button invests in it. */
function DualCoinZYBProductItem({ product, isChosen, onItemPress, onInvest }: RowProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  const left = useTimeLeft(product.expire_time);
  // Formatted once, because the same text is shown in the row and read out in the button's label,
  // where it tells apart buttons that all have the same caption.
  const strike = priceText(product.strike, { exact: true });
  return (
    <View style={[styles.row, isChosen && styles.chosen]}>
      <TouchableOpacity accessibilityState={{ selected: isChosen }} style={styles.figures} onPress={onItemPress}>
        <Text style={styles.figure}>{strike}</Text>
        <Text style={styles.figure}>{left}</Text>
        <Text style={[styles.figure, { color: colorOf(product.annualized) }]}>{product.annualized}</Text>
      </TouchableOpacity>
      <PButton
        small
        testID={dualProfitIds.product(product.product_id)}
        text={$st('dual_invest')}
        accessibilityLabel={`${$st('dual_invest')}: ${strike}, ${left}`}
        onPress={onInvest}
        style={styles.button}
      />
    </View>
  );
}

function Products({ data: { base, quote, currency, dual_type } }: { data: DualGroup }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const invest = useInvest();
  const live = useDualCoinProducts({ base, quote, currency, dual_type });
  // With the method unknown the key has no effect: sortProducts returns the usual order, by day
  // and then by price, and no title is marked as sorted.
  const [order, setOrder] = useState<ProductOrder>({ key: DualCoinSortKey.date, method: SortMethod.unknown });
  // Holds the id and not the product, since a reload may bring new objects for the same products.
  const [chosenId, choose] = useState<string>();
  // Depends on live.data and not on the list with its fallback, because a new empty array at each
  // render would defeat the memo.
  const products = useMemo(() => sortProducts(live.data?.products ?? [], order), [live.data, order]);
  // Without a choice, or when the chosen product has left the list, the first row counts as
  // chosen. Until a row is pressed, a new order can therefore change the chart too. With no
  // products this is undefined, which hides the chart and the titles.
  const chosen = products.find(({ product_id }) => product_id === chosenId) ?? products[0];
  // Props that the three sortable titles share. Only the title whose key is in the order shows a
  // direction, the others get unknown.
  const column = (key: DualCoinSortKey) => ({
    sortKey: key,
    state: order.key === key ? order.method : SortMethod.unknown,
    onPress: () => setOrder(nextOrder(order, key)),
    style: styles.column,
  });
  // Comparing item with chosen by identity works because chosen was taken from the very array that
  // the list shows. The inline renderItem is a new function at each render, so the list redraws
  // its rows even when only the choice has changed; a memoized one would need the choice passed as
  // extraData.
  return (
    <Loaded of={live}>
      {({ isInMaintenance }) => (
        <FlatList
          data={products}
          keyExtractor={({ product_id }) => product_id}
          contentContainerStyle={styles.list}
          refreshControl={<RefreshControl refreshing={live.isReloading} onRefresh={live.reload} />}
          ListEmptyComponent={<NoProducts isInMaintenance={isInMaintenance} />}
          ListHeaderComponent={
            chosen && (
              <>
                <Card>
                  <DCFMRewardChartView product={chosen} />
                </Card>
                <View style={styles.header}>
                  <SortItemView title={$st('dual_sell_price')} {...column(DualCoinSortKey.price)} />
                  <SortItemView title={$st('dual_ends_after')} {...column(DualCoinSortKey.date)} />
                  <SortItemView title={$st('dual_annualized')} {...column(DualCoinSortKey.annualized)} />
                  <View style={styles.button} />
                </View>
              </>
            )
          }
          renderItem={({ item }) => (
            <DualCoinZYBProductItem
              product={item}
              isChosen={item === chosen}
              onItemPress={() => choose(item.product_id)}
              onInvest={() =>
                invest({ product: item, invest_tag: DualInvestTag.takeProfit, onUnavailable: live.reload })
              }
            />
          )}
        />
      )}
    </Loaded>
  );
}

/** All prices and days at which a coin can be sold. */
export default function ZYBProductPage() {
  // Data may be absent, and then the page stays empty: Products needs a group, as its query starts
  // as soon as it is mounted.
  const { data } = useRouteParams<'DualCoinZYBProductPage'>();
  return <TitledPage title={data?.title}>{data && <Products data={data} />}</TitledPage>;
}
