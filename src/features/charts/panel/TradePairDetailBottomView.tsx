/*
 * Shows three pages of market data in a pager under a row of titles. The `page` state decides
 * which page is told that it is shown, and whether the precision selector stands in the bar. The
 * number of decimals lives here too, because the book and the depth chart both take it. Turning
 * pages goes through `turnTo`, which also resets the decimals on arrival at the book.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useOrderBook } from '@/core/market/symbolMarketHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PagerTitleIndicator } from '@/ui/tabs/PagerTitleIndicator';
import { OrderBookPrecisionSelector } from '../book/OrderBookPrecisionSelector';
import SymbolOrderBookView from '../book/SymbolOrderBookView';
import { useBookDecimals } from '../book/useBookDecimals';
import { useTickSize } from '../book/useTickSize';
import { TradePairDepthView } from './TradePairDepthView';
import { TradePairDetailTransactionView } from './TradePairDetailTransactionView';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    panel: { height: 400 },
    bar: { height: 44, flexDirection: 'row', alignItems: 'center', paddingRight: 12 },
    titles: { flexGrow: 1, flexShrink: 1, height: 44 },
    title: { fontSize: 14 },
    current: { fontSize: 14, color: theme.primary },
    mark: { width: 28, height: 2, bottom: 2, backgroundColor: theme.primary },
  });

/** Levels on each side of the order book. */
const LEVELS = 10;

interface BookProps {
  symbol: SymbolRecord;
  decimals: number;
  /**
   * Whether the pager stands on this page. It is passed on to `useOrderBook`, as a hook can't be
   * called conditionally.
   */
  isShown: boolean;
}

// Each page follows the book by itself, so that a new book doesn't draw the panel around it again.

function BookPage({ symbol, decimals, isShown }: BookProps) {
  // Symbol, decimals and limit are the same as in `DepthPage`, so both pages ask for the same book
  // and differ just in `isShown`.
  const orderBook = useOrderBook(symbol, decimals, { limit: LEVELS, isShown });
  return <SymbolOrderBookView symbol={symbol} orderBook={orderBook} tickSizeInfo={useTickSize(symbol)} />;
}

function DepthPage({ symbol, decimals, isShown }: BookProps) {
  return <TradePairDepthView symbol={symbol} orderBook={useOrderBook(symbol, decimals, { limit: LEVELS, isShown })} />;
}

/**
 * Positions in the pager. They have to match the order of its children and of the titles; if one
 * moves, the wrong page is told that it is shown.
 */
const BOOK = 0;
const TRADES = 1;
const DEPTH = 2;

/** Panel with a market's order book, its latest trades and its depth chart. */
export function TradePairDetailBottomView({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The first page is taken as shown before the pager has reported any selection.
  const [page, setPage] = useState(BOOK);
  // The selector changes the decimals on the book page alone, but the depth page receives the same
  // value.
  const { decimals, setDecimals, reset } = useBookDecimals(symbol);
  const turnTo = (position: number) => {
    setPage(position);
    // Turning to the trades or the depth chart leaves the decimals as they are, so the depth chart
    // starts with those last used for the book.
    if (position === BOOK) reset();
  };
  return (
    <View style={styles.panel}>
      <IndicatorViewPager
        onPageSelected={({ position }) => turnTo(position)}
        indicator={
          <View style={styles.bar}>
            <PagerTitleIndicator
              titles={[
                $st('trade_pair_detail_bottom_title_order_book'),
                $st('trade_pair_detail_bottom_title_transactions'),
                $st('trade_pair_detail_bottom_title_depth'),
              ]}
              style={styles.titles}
              itemTextStyle={styles.title}
              selectedItemTextStyle={styles.current}
              selectedBorderStyle={styles.mark}
            />
            {page === BOOK && (
              <OrderBookPrecisionSelector symbol={symbol} decimals={decimals} onPrecisionChanged={setDecimals} />
            )}
          </View>
        }
      >
        <BookPage symbol={symbol} decimals={decimals} isShown={page === BOOK} />
        <TradePairDetailTransactionView symbol={symbol} isShown={page === TRADES} />
        <DepthPage symbol={symbol} decimals={decimals} isShown={page === DEPTH} />
      </IndicatorViewPager>
    </View>
  );
}
