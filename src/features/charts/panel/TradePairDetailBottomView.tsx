import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useOrderBook } from '@/core/market/symbolMarketHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PagerTitleIndicator } from '@/ui/tabs/PagerTitleIndicator';
import { mostDecimals, OrderBookPrecisionSelector } from '../book/OrderBookPrecisionSelector';
import { SymbolOrderBookView } from '../book/SymbolOrderBookView';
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

interface Shown {
  isShown: boolean;
}

/** Pages that nobody sees keep what they showed. */
const restsUnseen = (_before: Shown, { isShown }: Shown) => !isShown;

const BookPage = memo(({ isShown, ...book }: Parameters<typeof SymbolOrderBookView>[0] & Shown) => {
  return <SymbolOrderBookView {...book} />;
}, restsUnseen);
const DepthPage = memo(({ isShown, ...book }: Parameters<typeof TradePairDepthView>[0] & Shown) => {
  return <TradePairDepthView {...book} />;
}, restsUnseen);

const BOOK = 0;
const DEPTH = 2;

/** What happens on a market: its order book, the newest trades, and how deep it is. */
export function TradePairDetailBottomView({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [page, setPage] = useState(BOOK);
  const [chosen, choose] = useState<{ of: string; decimals: number }>();
  const decimals = chosen?.of === symbol.symbol ? chosen.decimals : mostDecimals(symbol);
  const orderBook = useOrderBook(symbol, decimals);
  const tickSizeInfo = useTickSize(symbol);
  const turnTo = (position: number) => {
    setPage(position);
    if (position === BOOK) choose(undefined);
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
              <OrderBookPrecisionSelector
                symbol={symbol}
                decimals={decimals}
                onPrecisionChanged={(next) => choose({ of: symbol.symbol, decimals: next })}
              />
            )}
          </View>
        }
      >
        <BookPage isShown={page === BOOK} symbol={symbol} orderBook={orderBook} tickSizeInfo={tickSizeInfo} />
        <TradePairDetailTransactionView symbol={symbol} />
        <DepthPage isShown={page === DEPTH} symbol={symbol} orderBook={orderBook} />
      </IndicatorViewPager>
    </View>
  );
}
