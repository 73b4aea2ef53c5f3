/*
 * Draws one row of the ladder: the buy in the left half, the sell in the right half and a divider
 * between them. The row turns the latest price into a distance text for each order and hands that
 * text to a memoized cell, so the cells don't depend on the price itself. A side without an order
 * gets a notice in the first row and an empty half in later rows.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { groupDigits } from '@/lib/common/NumberFormatter';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { gridDetailIds } from '../testIds';
import { distanceTo, type LadderRow, type PlacedOrder } from './placedOrders';

/**
 * Used for the row's own style and as the list's rowHeight. The two have to agree, or the list
 * would reckon with other places than the rows take.
 */
export const LADDER_ROW_HEIGHT = 28;
/** Page width in points. In narrower pages the long price of a cheap coin leaves little room. */
const USUAL_WIDTH = 360;

/**
 * The two sides mirror each other: a buy runs badge, price, distance from the left edge, and a
 * sell does the same from the right edge through row-reverse. So both distances end up next to the
 * divider.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: LADDER_ROW_HEIGHT, flexDirection: 'row', marginHorizontal: 12, ...ownSize },
    // The buy and the sell have the same width, whatever they hold.
    side: { width: '50%', alignItems: 'center', gap: 5 },
    buy: { flexDirection: 'row', paddingRight: 7 },
    sell: { flexDirection: 'row-reverse', paddingLeft: 7 },
    divider: { position: 'absolute', top: 0, bottom: 0, left: '50%', width: 1, backgroundColor: theme.divider },
    badge: { minWidth: 18, height: 16, paddingHorizontal: 3, borderRadius: 4, justifyContent: 'center' },
    buyBadge: { backgroundColor: theme.c_increase_1 },
    sellBadge: { backgroundColor: theme.c_decrease_1 },
    number: { fontSize: 10, lineHeight: 14, textAlign: 'center', color: '#FFFFFF' },
    price: { fontSize: 12, lineHeight: 18, color: theme.accentSub },
    distance: { flex: 1, fontSize: 12, lineHeight: 18, color: theme.accentSub },
    narrow: { fontSize: 11 },
    toRight: { textAlign: 'right' },
    nearestBuy: { color: theme.increase },
    nearestSell: { color: theme.decrease },
    // The text may need more lines than its row has.
    none: { position: 'absolute', top: 5, left: 4, right: 10, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    noneSell: { left: 10, right: 4 },
  });

/**
 * The distance comes as finished text instead of a price, which is what lets the memo below take
 * effect.
 */
interface SideProps {
  side: 'buy' | 'sell';
  number: number;
  order: PlacedOrder | undefined;
  distance: string;
  isNarrow: boolean;
}

/**
 * Skips rendering when a new price leaves the distance text as it was. This needs the same order
 * object between prices, so the ladder must not be rebuilt on each tick.
 */
const OrderCell = memo(function OrderCell({ side, number, order, distance, isNarrow }: SideProps) {
  const styles = useStyle(createStyles);
  const isBuy = side === 'buy';
  // The empty half keeps its width, so that a sell without a buy beside it stays on the right.
  if (!order) return <View style={styles.side} />;
  // Goes last in the style arrays, so the colour of the nearest order and the smaller font
  // override the usual ones. False entries are ignored by React Native.
  const look = [number === 1 && (isBuy ? styles.nearestBuy : styles.nearestSell), isNarrow && styles.narrow];
  return (
    <View testID={gridDetailIds.order(side, number)} style={[styles.side, isBuy ? styles.buy : styles.sell]}>
      <View style={[styles.badge, isBuy ? styles.buyBadge : styles.sellBadge]}>
        <Text style={styles.number}>{number}</Text>
      </View>
      <Text style={[styles.price, look]}>{groupDigits(order.price)}</Text>
      <Text numberOfLines={1} style={[styles.distance, isBuy && styles.toRight, look]}>
        {distance}
      </Text>
    </View>
  );
});

/**
 * The text is positioned absolutely and may run down over the next rows. That room is free,
 * because a side that has no order in the first row has none further down.
 */
function NoOrders({ side }: { side: 'buy' | 'sell' }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The insets swap with the side, which puts the wider one, 10 points, next to the divider.
  const isBuy = side === 'buy';
  return (
    <View style={styles.side}>
      <Text testID={gridDetailIds.none(side)} style={[styles.none, !isBuy && styles.noneSell]}>
        {$st(isBuy ? 'grid_detail_place_no_buy_order' : 'grid_detail_place_no_sell_order')}
      </Text>
    </View>
  );
}

interface Props {
  row: LadderRow;
  latest: number | undefined;
}

/**
 * A row with a buy and a sell that are equally many steps from the price. The first row says so when a side is empty.
 */
export function GridPlacedOrderItem({ row, latest }: Props) {
  const styles = useStyle(createStyles);
  const { number, buyInfo, sellInfo } = row;
  // A page of 359 points is narrow, one of 360 is not.
  const isNarrow = usePageWidth() < USUAL_WIDTH;
  // A missing order, a missing price and a price of 0 all give the placeholder.
  const distanceOf = (order: PlacedOrder | undefined) =>
    order && latest ? percentText(distanceTo(order.price, latest), { sign: true }) : UNKNOWN_FIGURE;
  // With three buys and two sells, the third row has an empty right half and no notice. The notice
  // needs row number 1.
  const cell = (side: 'buy' | 'sell', order: PlacedOrder | undefined) =>
    number === 1 && !order ? (
      <NoOrders side={side} />
    ) : (
      <OrderCell side={side} number={number} order={order} distance={distanceOf(order)} isNarrow={isNarrow} />
    );
  return (
    <View style={styles.row}>
      {cell('buy', buyInfo)}
      <View style={styles.divider} />
      {cell('sell', sellInfo)}
    </View>
  );
}
