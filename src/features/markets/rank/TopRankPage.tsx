/*
 * Lists the markets that moved most, upwards or downwards according to `isGainer`. `topMovers`
 * turns the symbol data into a function that picks and sorts markets from tickers, `holding` wraps
 * that function with the state of the user's touch, and `useArranged` yields the rows from it. The
 * list decides only which markets stand where: each row gets its own ticker for price and change.
 * `isActive` goes both to the arranging and to the rows.
 */
import { memo, useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { SymbolSortKey } from '@/core/market/marketVocabulary';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { useArranged } from '@/core/market/symbolListHooks';
import { holding } from '@/core/market/symbolLists';
import { useTickerWithFocus } from '@/core/market/tickerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { RowList } from '@/ui/lists/RowList';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { ChangeText } from '@/ui/text/PriceText';
import { Text } from '@/ui/text/Text';
import { priceColor } from '@/ui/tickers/priceColor';
import { SortItemView } from '@/ui/tickers/SortItemView';
import { TickerPairText } from '@/ui/tickers/TickerPairText';
import { useHands } from '../hooks/useHands';
import { openMarket } from '../openMarket';
import { marketIds } from '../testIds';
import { topMovers } from './topMovers';

/**
 * Used for the row's style and for the height told to the list. The two must agree, so change the
 * height only here.
 */
const ROW_HEIGHT = 52;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    header: { height: 40, paddingHorizontal: 16, flexDirection: 'row' },
    row: { height: ROW_HEIGHT, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center' },
    line: { position: 'absolute', left: 16, right: 16, top: 0 },
    pair: { flex: 1 },
    price: { fontSize: 14, fontWeight: '700', textAlign: 'right' },
    change: { width: 96, justifyContent: 'flex-end' },
    changeText: { width: 96, fontSize: 14, fontWeight: '500', textAlign: 'right' },
    unknown: { color: theme.secondary },
  });

interface RowProps {
  symbol: SymbolRecord;
  /**
   * True only if the ranking is in front and the list also counts the row as visible.
   */
  isVisible: boolean;
}

/**
 * Thanks to `memo`, a new order of the list doesn't draw a row again as long as its symbol record
 * and visibility stay the same. Prices still arrive, since the row gets its ticker by a hook of
 * its own.
 */
const TickerItemView = memo(function TickerItemView({ symbol, isVisible }: RowProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const ticker = useTickerWithFocus(symbol.base, symbol.quote, false, isVisible);
  // The change is a fraction, so 0.0123 is multiplied by 100 and shown as 1.23 percent. The 0
  // counts only for a ticker that lacks a change: without a ticker, `ChangeText` gets `undefined`
  // and not a zero.
  const change = ticker?.changePercent ?? 0;
  return (
    <TouchableOpacity testID={marketIds.row(symbol.symbol)} style={styles.row} onPress={() => openMarket(symbol)}>
      <HairLineDivider style={styles.line} />
      <View style={styles.pair}>
        <TickerPairText base={symbol.baseDisplay} quote={symbol.quote} />
      </View>
      <Text testID={marketIds.price} style={[styles.price, { color: priceColor(ticker, theme) }]}>
        {priceText(ticker?.latest, symbol)}
      </Text>
      <ChangeText percent={ticker && new SafeDecimal(change).mul(100)} style={styles.changeText} />
    </TouchableOpacity>
  );
});

/**
 * The titles reuse the styles `pair` and `change`, whose flexible and 96 wide columns match those
 * of the rows. No sort indicator is shown, as the ranking itself fixes the order.
 */
function Titles() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.header}>
      <SortItemView title={$st('sort_pair')} sortKey={SymbolSortKey.pair} showIndicator={false} style={styles.pair} />
      <SortItemView title={$st('sort_price')} sortKey={SymbolSortKey.price} showIndicator={false} />
      <SortItemView
        title={$st('sort_changed')}
        sortKey={SymbolSortKey.changed}
        showIndicator={false}
        style={styles.change}
      />
    </View>
  );
}

/** Ranking of the markets that rose or fell most in 24 hours. */
export function TopRankPage({ isGainer, isActive }: { isGainer: boolean; isActive: boolean }) {
  const { onHandled, isHeld } = useHands();
  const data = useExchangeSymbolData();
  // Without symbol data this stays `undefined`. The memo keeps one function between renders, so
  // the markets are filtered again only when the data, the direction or `isHeld` changes.
  const arrange = useMemo(() => data && holding(isHeld, topMovers(data, isGainer)), [data, isGainer, isHeld]);
  const symbols = useArranged(arrange, isActive);
  // A change of `isActive` makes a new function, by which the rows learn that the ranking went to
  // the back or came to the front.
  const renderRow = useCallback(
    (symbol: SymbolRecord, isVisible: boolean) => <TickerItemView symbol={symbol} isVisible={isActive && isVisible} />,
    [isActive],
  );
  // An empty list is treated like missing data. `topMovers` drops markets without a ticker, so
  // before the first tickers arrive the result can be empty although the symbols are known.
  if (!symbols?.length) return <MarketsPending />;
  return (
    <RowList
      testID={marketIds.list(isGainer ? 'gainers' : 'losers')}
      rows={symbols}
      rowHeight={ROW_HEIGHT}
      renderRow={renderRow}
      keyExtractor={({ symbol }) => symbol}
      header={<Titles />}
      onHandled={onHandled}
    />
  );
}
