/*
 * Subscribes to a short order book for one pair and draws it under its own row of titles, which
 * holds the menu for the decimals. The chosen decimals go into `useOrderBook`, and the book that
 * comes back goes to `OrderbookView`, while `useTickSize` supplies the decimals with which prices
 * are written. `OrderbookView` gets no `stylesProps`, so it adds neither a second row of titles
 * nor positions.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useOrderBook } from '@/core/market/symbolMarketHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { Text } from '@/ui/text/Text';
import { chartIds } from '../testIds';
import { ROW_HEIGHT } from './depthBarProps';
import { OrderBookPrecisionSelector } from './OrderBookPrecisionSelector';
import { OrderbookView } from './OrderbookView';
import { useBookDecimals } from './useBookDecimals';
import { useTickSize } from './useTickSize';

/**
 * Serves both as the limit for the book and as the number of lines kept free for it: 5 lines of 28
 * make 140.
 */
const LEVELS = 5;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    /** Keeps the full height before the first book has come, so that a form below doesn't move. */
    rows: { minHeight: LEVELS * ROW_HEIGHT },
    head: { height: 30, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center' },
    title: { fontSize: 11, color: theme.accentSub },
    side: { flex: 1 },
    last: { textAlign: 'right' },
    price: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  });

/** Order book with the best prices of a market, for pages where users trade. It follows the market by itself. */
export default memo(function TradeOrderBook({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The choice is stored with the pair's name, so another `symbol` starts with all its decimals
  // and needs no reset.
  const { decimals, setDecimals } = useBookDecimals(symbol);
  // Undefined until a book has come; the rows then stay empty at their minimum height.
  const orderBook = useOrderBook(symbol, decimals, { limit: LEVELS });
  const tickSizeInfo = useTickSize(symbol);
  const { baseDisplay, quote } = symbol;
  return (
    <View testID={chartIds.book}>
      <View style={styles.head}>
        <Text style={[styles.title, styles.side]}>{`${$st('order_book_bids')}(${baseDisplay})`}</Text>
        <View style={styles.price}>
          <Text style={styles.title}>{`${$st('order_book_price')}(${quote})`}</Text>
          <OrderBookPrecisionSelector symbol={symbol} decimals={decimals} onPrecisionChanged={setDecimals} />
        </View>
        <Text style={[styles.title, styles.side, styles.last]}>{`${$st('order_book_asks')}(${baseDisplay})`}</Text>
      </View>
      <View style={styles.rows}>
        {orderBook && <OrderbookView symbol={symbol} orderBook={orderBook} tickSizeInfo={tickSizeInfo} />}
      </View>
    </View>
  );
});
