import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { localeNow } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { amountText, priceText } from '@/lib/common/figures';
import { NumberFormatter } from '@/lib/common/NumberFormatter';
import type { OrderBookLevel, OrderBookRecord } from '@/lib/quotation/orderBook';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { chartIds } from '../testIds';
import { DepthBars } from './DepthBars';
import { ROW_HEIGHT } from './depthBarProps';
import type { TickSizeInfo } from './useTickSize';

const createStyles = (theme: Theme) => {
  const tint = theme.isLight ? '14' : '24';
  const column = { fontSize: 12, lineHeight: ROW_HEIGHT };
  return StyleSheet.create({
    titles: { height: 30, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12 },
    title: { flex: 1, fontSize: 11, color: theme.accentSub },
    middle: { textAlign: 'center' },
    last: { textAlign: 'right' },
    sides: { flexDirection: 'row', paddingHorizontal: 12, gap: 2, ...ownSize },
    side: { flex: 1 },
    columns: { flexDirection: 'row' },
    asks: { flexDirection: 'row-reverse' },
    rows: StyleSheet.absoluteFill,
    row: { height: ROW_HEIGHT },
    positions: { ...column, width: 18, color: theme.accentSub },
    quantities: { ...column, flex: 1, color: theme.accent },
    prices: { ...column, fontWeight: '500', paddingHorizontal: 5 },
    bid: { color: theme.increase },
    ask: { color: theme.decrease },
    bidBar: { color: theme.increase + tint },
    askBar: { color: theme.decrease + tint },
  });
};

const SHORT_FROM = 1000;

interface LevelNamesProps {
  levels: readonly OrderBookLevel[];
  nameOf: (level: OrderBookLevel) => string;
  /**
   * The current second. The names of the levels change only once a second: if they changed with the market, they would
   * take a tenth of the time that each change costs.
   */
  second: number;
}

/** Names of the levels for screen readers, which would otherwise read the book column by column. */
const LevelNames = memo(
  function LevelNames({ levels, nameOf }: LevelNamesProps) {
    const styles = useStyle(createStyles);
    return (
      <View style={styles.rows}>
        {levels.map((level) => (
          <View key={level.index} accessible role="img" aria-label={nameOf(level)} style={styles.row} />
        ))}
      </View>
    );
  },
  (shown, { second }) => shown.second === second,
);

interface SideProps extends Props {
  levels: readonly OrderBookLevel[];
  isBid: boolean;
}

/**
 * One side of the order book, the best price first. Each column is one text with a line for each level. Twenty levels
 * change several times a second, and as separate texts they would take most of the page's time.
 */
function Side({ levels, isBid, orderBook, symbol, tickSizeInfo, stylesProps }: SideProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { maxAccQuantity } = orderBook;
  const lines = (write: (level: OrderBookLevel) => string | number) => levels.map(write).join('\n');
  const quantityOf = ({ quantity }: OrderBookLevel) =>
    quantity >= SHORT_FROM
      ? NumberFormatter.format(quantity, { locale: localeNow(), short: true, precision: 2, pad: true })
      : amountText(quantity, '', { market: symbol });
  const priceOf = ({ price }: OrderBookLevel) => priceText(price, tickSizeInfo);
  const outside = !isBid && styles.last;
  const name = $st(isBid ? 'order_book_bids' : 'order_book_asks');
  return (
    <View style={styles.side}>
      <DepthBars
        isBid={isBid}
        shares={levels.map(({ accQuantity }) => (maxAccQuantity > 0 ? accQuantity / maxAccQuantity : 0))}
        color={String((isBid ? styles.bidBar : styles.askBar).color)}
      />
      <View aria-hidden importantForAccessibility="no-hide-descendants" style={[styles.columns, !isBid && styles.asks]}>
        {stylesProps?.enableIndex && <Text style={[styles.positions, outside]}>{lines(({ index }) => index + 1)}</Text>}
        <Text style={[styles.quantities, outside]}>{lines(quantityOf)}</Text>
        <Text testID={isBid ? chartIds.bids : chartIds.asks} style={[styles.prices, isBid ? styles.bid : styles.ask]}>
          {lines(priceOf)}
        </Text>
      </View>
      <LevelNames
        levels={levels}
        nameOf={(level) =>
          `${name}: ${quantityOf(level)} ${symbol.baseDisplay}, ${priceOf(level)} ${symbol.quoteDisplay}`
        }
        second={useEverySecond(() => Math.floor(Date.now() / 1000))}
      />
    </View>
  );
}

interface Props {
  orderBook: OrderBookRecord;
  symbol: SymbolRecord;
  tickSizeInfo: Pick<TickSizeInfo, 'precision'>;
  stylesProps?: { enableIndex?: boolean; enableTitle?: boolean };
}

/** Order book with a side for buyers and a side for sellers. The best prices meet at the top of the middle line. */
export function OrderbookView(props: Props) {
  const { orderBook, symbol, stylesProps } = props;
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <>
      {stylesProps?.enableTitle && (
        <View style={styles.titles}>
          <Text style={styles.title}>{`${$st('order_book_bids')}(${symbol.baseDisplay})`}</Text>
          <Text style={[styles.title, styles.middle]}>{`${$st('order_book_price')}(${symbol.quoteDisplay})`}</Text>
          <Text style={[styles.title, styles.last]}>{`${$st('order_book_asks')}(${symbol.baseDisplay})`}</Text>
        </View>
      )}
      <View style={styles.sides}>
        <Side {...props} levels={orderBook.bids} isBid />
        <Side {...props} levels={orderBook.asks} isBid={false} />
      </View>
    </>
  );
}
