/*
 * Lays out an order as a card: side, pair, kind and time at the top, then the figures in rows of
 * three, then an optional note. The caller supplies finished texts or elements, and the card only
 * decides where they stand and how wide they may be. The column list governs the split into rows,
 * the alignment and the width alike, so these can't drift apart.
 */
import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { DataItem } from '@/ui/rows/DataItem';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { paddingVertical: 14, gap: 12, borderBottomWidth: 1, borderColor: theme.divider },
    head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    side: { minWidth: 40, paddingHorizontal: 6, paddingVertical: 4, borderRadius: 6 },
    sideText: { fontSize: 12, fontWeight: '700', textAlign: 'center', color: '#FFFFFF' },
    names: { flex: 1 },
    pair: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    time: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    note: { maxWidth: 112, fontSize: 13, lineHeight: 17, textAlign: 'right', color: theme.accentSub },
    explanation: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    figures: { flexDirection: 'row', gap: 8 },
    figure: { flex: 1 },
  });

/**
 * The caller formats the time and the figures; the order itself is read only for its side, type
 * and names.
 */
interface Props {
  order: SpotOrder;
  time: string;
  /** State of the order, or a button to cancel it. */
  end?: ReactNode;
  /** Names with their values, three in a row. */
  figures: readonly [name: string, value: string | ReactElement][];
  /** An `OrderNote`, if there is something to explain. */
  note?: ReactNode;
  testID: string;
}

/**
 * Kept apart from the card so that the caller decides whether there is a note at all; it shares
 * the card's styles.
 */
export function OrderNote({ text }: { text: string }) {
  const styles = useStyle(createStyles);
  return <Text style={styles.explanation}>{text}</Text>;
}

/** Space around and between the columns, in points of the page's width. */
const AROUND = 48;
/**
 * Alignment by position in a row. The length of this list is also the number of columns.
 */
const COLUMNS = ['left', 'left', 'right'] as const;

/** Card of a limit or market order, with its figures. */
export function OrderCard({ order, time, end, figures, note, testID }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Width that one value may take: on a page of 390 points, (390 - 48) / 3 = 114.
  const room = (usePageWidth() - AROUND) / COLUMNS.length;
  const isBuy = order.exchangeCustomOrder.side === ExchangeOrderSide.buy;
  // Every type other than market is labeled as a limit order.
  const kind = $st(order.orderType === ExchangeOrderType.market ? 'order_market' : 'order_limit');
  // Six figures give ceil(6 / 3) = 2 rows, cut at 0 to 3 and 3 to 6. With four, the second row
  // holds just one; with none, there are no rows.
  const rows = Array.from({ length: Math.ceil(figures.length / COLUMNS.length) }, (_, row) =>
    figures.slice(row * COLUMNS.length, (row + 1) * COLUMNS.length),
  );
  // A string as `end` is wrapped in `Text`, since React Native can't draw bare text inside a
  // `View`; an element is placed as it is. Rows are keyed by the name of their first figure and
  // cells by their own name, so the names within a card must differ.
  return (
    <View style={styles.card} testID={testID}>
      <View style={styles.head}>
        <View style={[styles.side, { backgroundColor: isBuy ? theme.colorIncrease : theme.colorDecrease }]}>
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
        {typeof end === 'string' ? <Text style={styles.note}>{end}</Text> : end}
      </View>
      {rows.map((row) => (
        <View key={row[0]?.[0]} style={styles.figures}>
          {row.map(([name, value], column) => (
            <View key={name} style={styles.figure}>
              <DataItem label={name} value={value} align={COLUMNS[column]} room={room} />
            </View>
          ))}
        </View>
      ))}
      {note}
    </View>
  );
}
