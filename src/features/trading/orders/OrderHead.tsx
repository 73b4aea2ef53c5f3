/*
 * Provides the parts of an order's card separately, for callers that put it together themselves.
 * `OrderCard` draws the frame around a given head and rows, `OrderHead` tells which order it is,
 * and `OrderNote` is a text that fits at the head's end. The frame knows nothing of the order, so
 * the head must be built by the caller and passed in. All three take their styles from one
 * theme-dependent sheet.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { paddingVertical: 14, gap: 12, borderBottomWidth: 1, borderColor: theme.divider },
    figures: { flexDirection: 'row', gap: 8 },
    head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    side: { minWidth: 40, paddingHorizontal: 6, paddingVertical: 4, borderRadius: 6 },
    sideText: { fontSize: 12, fontWeight: '700', textAlign: 'center', color: '#FFFFFF' },
    names: { flex: 1 },
    pair: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    note: { fontSize: 13, color: theme.accentSub },
    time: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

/** The frame of an order's card: its head, and rows of three figures. */
export function OrderCard({ head, rows, testID }: { head: ReactNode; rows: readonly ReactNode[]; testID: string }) {
  // Each entry of `rows` is the content of one row, usually several cells side by side. Rows are
  // keyed by position, so a cell's state would stay with the place and not with the figure if rows
  // were reordered.
  const styles = useStyle(createStyles);
  return (
    <View style={styles.card} testID={testID}>
      {head}
      {rows.map((row, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a row is known by its place
        <View key={position} style={styles.figures}>
          {row}
        </View>
      ))}
    </View>
  );
}

/** What has become of the order, at the end of its head. */
export function OrderNote({ text }: { text: string }) {
  return <Text style={useStyle(createStyles).note}>{text}</Text>;
}

/**
 * `children` end up to the right of the names, which take all the width that is left; without
 * children the names reach the edge.
 */
interface Props {
  order: SpotOrder;
  time: string;
  children?: ReactNode;
}

/** Which order it is, and room for what can be done with it. */
export function OrderHead({ order, time, children }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Decides both the color and the word of the badge, so the two always agree. Whatever isn't a
  // buy is drawn as a sell.
  const isBuy = order.exchangeCustomOrder.side === ExchangeOrderSide.buy;
  // Only the market type has a label of its own here; the others read as limit orders.
  const kind = $st(order.orderType === ExchangeOrderType.market ? 'order_market' : 'order_limit');
  return (
    <View style={styles.head}>
      <View style={[styles.side, { backgroundColor: isBuy ? theme.increase : theme.decrease }]}>
        <Text style={styles.sideText}>{$st(isBuy ? 'order_circle_buy' : 'order_circle_sell')}</Text>
      </View>
      <View style={styles.names}>
        <Text numberOfLines={1} style={styles.pair}>
          {`${order.baseDisplay}/${order.quote} · ${kind}`}
        </Text>
        <Text numberOfLines={1} style={styles.time}>
          {time}
        </Text>
      </View>
      {children}
    </View>
  );
}
