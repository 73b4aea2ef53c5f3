/*
 * Loads the open orders of the grid and lists them as a ladder of rows, with the header, the price
 * bar and the column titles scrolling along above them. The orders become rows through ladderOf,
 * while the ticker delivers the price separately, so a new price redraws distances and marker
 * without rebuilding the ladder. When there are no rows, the footer takes over and shows the state
 * of loading or a notice.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import { useOfBot } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { RowList } from '@/ui/lists/RowList';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';
import { GridDetailSlideBar } from './GridDetailSlideBar';
import { GridPlacedOrderItem, LADDER_ROW_HEIGHT } from './GridPlacedOrderItem';
import { PlacedHeader } from './PlacedHeader';
import { type LadderRow, ladderOf } from './placedOrders';

/**
 * Interval for the ticker hook. Each new price renders this component again, and with it the bar
 * and the rows.
 */
const PRICE_EVERY = 1000;
/**
 * One shared array, so that the list gets the same rows object on every render before the orders
 * are there.
 */
const NONE: readonly LadderRow[] = [];

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    titles: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      marginTop: 14,
      marginBottom: 4,
      marginHorizontal: 12,
    },
    title: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    notice: { marginTop: 40, textAlign: 'center' },
    end: { minHeight: 32, paddingHorizontal: 24 },
    note: { marginVertical: 16, textAlign: 'center' },
  });

/** The grid's open orders around the price: buys on the left, sells on the right. */
export function GridPlacedComponent() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bot } = useOrderDetailEnv();
  const { id, orderType, base, quote } = bot;
  const { data, failure, reload } = useOfBot(id, 'open orders', (api) =>
    api.getQueryGridOpenOrdersObservable(id, orderType),
  );
  // Stays undefined until data arrives, which keeps "not loaded" apart from "no orders", an empty
  // array. The memo also keeps the row objects the same between prices, on which the memoized
  // cells of the rows rely.
  const ladder = useMemo(() => data && ladderOf(data), [data]);
  const latest = useTickerWithExchangeInterval(base, quote, PRICE_EVERY)?.latest;

  // The texts serve as React keys below, so they have to differ from each other.
  const titles = [$st('grid_placed_buy_price'), $st('grid_placed_how_far_fill'), $st('grid_placed_sell_price')];
  // Used for an undefined ladder as well as for an empty one. Loaded gets the failure and the
  // reload function too; the notice is its content for a ladder that has loaded without rows.
  const inPlaceOfOrders = (
    <Loaded of={{ data: ladder, failure, reload }} height={160}>
      {() => <Text style={[styles.title, styles.notice]}>{$st('grid_detail_no_orders')}</Text>}
    </Loaded>
  );
  return (
    <RowList
      testID={gridDetailIds.ladder}
      rows={ladder ?? NONE}
      rowHeight={LADDER_ROW_HEIGHT}
      renderRow={(row) => <GridPlacedOrderItem row={row} latest={latest} />}
      header={
        <View>
          <PlacedHeader ladder={ladder} />
          <GridDetailSlideBar ladder={ladder} latest={latest} />
          <View style={styles.titles}>
            {titles.map((title) => (
              <Text key={title} style={styles.title}>
                {title}
              </Text>
            ))}
          </View>
        </View>
      }
      footer={
        ladder?.length ? (
          <View style={styles.end}>
            {orderType === ExchangeOrderType.gridV3 && (
              <Text style={[styles.title, styles.note]}>{$st('grid_detail_list_footer_text')}</Text>
            )}
          </View>
        ) : (
          inPlaceOfOrders
        )
      }
    />
  );
}
