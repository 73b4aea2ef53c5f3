import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { groupDigits, NumberFormatter } from '@/lib/common/NumberFormatter';
import type { OrderBookLevel, OrderBookRecord } from '@/lib/quotation/orderBook';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { Text } from '@/ui/text/Text';
import { chartIds } from '../testIds';
import { DepthBar } from './DepthBar';
import type { TickSizeInfo } from './useTickSize';

const createStyles = (theme: Theme) => {
  const tint = theme.isLight ? '14' : '24';
  return StyleSheet.create({
    titles: { height: 30, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12 },
    title: { flex: 1, fontSize: 11, color: theme.accentSub },
    middle: { textAlign: 'center' },
    last: { textAlign: 'right' },
    sides: { flexDirection: 'row', paddingHorizontal: 12, gap: 2 },
    side: { flex: 1 },
    row: { height: 28, flexDirection: 'row', alignItems: 'center' },
    askRow: { flexDirection: 'row-reverse' },
    index: { width: 18, fontSize: 11, color: theme.accentSub },
    quantity: { flex: 1, fontSize: 12, color: theme.accent },
    price: { fontSize: 12, fontWeight: '500', paddingHorizontal: 5 },
    bid: { color: theme.increase },
    ask: { color: theme.decrease },
    bidBar: { color: theme.increase + tint },
    askBar: { color: theme.decrease + tint },
  });
};

interface RowProps {
  isBid: boolean;
  /** From 1; nothing for a book without numbers. */
  position?: number;
  price: string;
  quantity: string;
  /** Of the deeper side's whole quantity. */
  share: number;
}

/** A price of the book. Most stay as they are from one book to the next, and aren't drawn again. */
const Level = memo(function Level({ isBid, position, price, quantity, share }: RowProps) {
  const styles = useStyle(createStyles);
  const outside = isBid ? undefined : styles.last;
  return (
    <View style={[styles.row, !isBid && styles.askRow]}>
      <DepthBar isBid={isBid} share={share} color={String((isBid ? styles.bidBar : styles.askBar).color)} />
      {position !== undefined && <Text style={[styles.index, outside]}>{position}</Text>}
      <Text numberOfLines={1} style={[styles.quantity, outside]}>
        {quantity}
      </Text>
      <Text testID={isBid ? chartIds.bid : chartIds.ask} style={[styles.price, isBid ? styles.bid : styles.ask]}>
        {price}
      </Text>
    </View>
  );
});

interface Props {
  orderBook: OrderBookRecord;
  symbol: SymbolRecord;
  tickSizeInfo: Pick<TickSizeInfo, 'precision'>;
  stylesProps?: { enableIndex?: boolean; enableTitle?: boolean };
}

/** Who buys and who sells at which price: the best prices meet at the top of the middle line. */
export function OrderbookView({ orderBook, symbol, tickSizeInfo, stylesProps = {} }: Props) {
  const { enableIndex = false, enableTitle = false } = stylesProps;
  const { bids, asks, maxAccQuantity } = orderBook;
  const styles = useStyle(createStyles);
  const $st = useStr();
  const locale = useLocale();
  const amount = symbol.amount || 4;
  const side = (levels: readonly OrderBookLevel[], isBid: boolean) => (
    <View style={styles.side}>
      {levels.map(({ index, price, quantity, accQuantity }) => (
        <Level
          key={index}
          isBid={isBid}
          position={enableIndex ? index + 1 : undefined}
          price={groupDigits(price.toFixed(tickSizeInfo.precision), locale)}
          quantity={NumberFormatter.format(quantity, { locale, short: quantity >= 1000, precision: amount, pad: true })}
          share={maxAccQuantity > 0 ? accQuantity / maxAccQuantity : 0}
        />
      ))}
    </View>
  );
  return (
    <>
      {enableTitle && (
        <View style={styles.titles}>
          <Text style={styles.title}>{`${$st('order_book_bids')}(${symbol.baseDisplay})`}</Text>
          <Text style={[styles.title, styles.middle]}>{`${$st('order_book_price')}(${symbol.quoteDisplay})`}</Text>
          <Text style={[styles.title, styles.last]}>{`${$st('order_book_asks')}(${symbol.baseDisplay})`}</Text>
        </View>
      )}
      <View style={styles.sides}>
        {side(bids, true)}
        {side(asks, false)}
      </View>
    </>
  );
}
