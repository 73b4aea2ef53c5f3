/*
 * Lists the latest trades of a market under a heading with the quote and base names.
 * `useRecentTrades` supplies them and is told whether the page is shown. Times, prices and amounts
 * are turned into text here, so that the memoised rows receive plain values.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useRecentTrades } from '@/core/market/symbolMarketHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, priceText } from '@/lib/common/figures';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { Text } from '@/ui/text/Text';
import { chartIds } from '../testIds';

/**
 * The flex values of the three columns add up to 100, so they read as percentages. The heading
 * uses the same ones and stays aligned with the rows.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    trades: { paddingHorizontal: 12 },
    row: { height: 32, flexDirection: 'row', alignItems: 'center' },
    title: { fontSize: 11 },
    cell: { fontSize: 12, color: theme.accentSub },
    time: { flex: 25 },
    price: { flex: 35, textAlign: 'right' },
    amount: { flex: 40, textAlign: 'right' },
    buy: { color: theme.increase },
    sell: { color: theme.decrease },
  });

/**
 * Ten rows and the heading take 11 * 32 = 352 in height. This fits in the panel of
 * `TradePairDetailBottomView`, where 400 - 44 = 356 remain below the bar.
 */
const SHOWN = 10;

interface RowProps {
  /**
   * Picks the colour of the price. A side other than 'buy' is drawn as a sale.
   */
  isBuy: boolean;
  time: string;
  price: string;
  amount: string;
}

/**
 * `memo` compares props one by one, which works because they are strings and a boolean. A row
 * whose texts and side stay the same isn't drawn again; an object built on each pass would defeat
 * this.
 */
const Trade = memo(function Trade({ isBuy, time, price, amount }: RowProps) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.row} testID={chartIds.trade}>
      <Text style={[styles.cell, styles.time]}>{time}</Text>
      <Text style={[styles.cell, styles.price, isBuy ? styles.buy : styles.sell]}>{price}</Text>
      <Text numberOfLines={1} style={[styles.cell, styles.amount]}>
        {amount}
      </Text>
    </View>
  );
});

interface Props {
  symbol: SymbolRecord;
  isShown: boolean;
}

/** Latest trades on a market, of all users. */
export function TradePairDetailTransactionView({ symbol, isShown }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const trades = useRecentTrades(symbol, { limit: SHOWN, isShown });
  // An empty list is treated like a missing one, so a market without trades keeps showing the
  // placeholder.
  if (!trades?.length) return <MarketsPending height={300} />;
  // The order matters: the later style wins, so headings get size 11 instead of 12 and keep the
  // colour of the cells.
  const title = [styles.cell, styles.title];
  return (
    <View style={styles.trades}>
      <View style={styles.row}>
        <Text style={[title, styles.time]}>{$st('order_book_time')}</Text>
        <Text style={[title, styles.price]}>{`${$st('order_book_price')}(${symbol.quote})`}</Text>
        <Text style={[title, styles.amount]}>{`${$st('order_book_quantity')}(${symbol.baseDisplay})`}</Text>
      </View>
      {trades.map(({ side, timestamp, price, amount }, index) => (
        <Trade
          // biome-ignore lint/suspicious/noArrayIndexKey: each place shows a newer trade in its turn
          key={index}
          isBuy={side === 'buy'}
          time={dates.hour_second(timestamp)}
          price={priceText(price, symbol)}
          amount={amountText(amount, '', { market: symbol })}
        />
      ))}
    </View>
  );
}
