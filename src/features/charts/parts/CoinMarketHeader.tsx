/*
 * Draws the bar at the top of a market's chart page: navigation on the left, the pair in the
 * middle and an info button on the right. A spot market gets a title that opens a menu of related
 * pairs, while any other market gets plain text with the contract label. The menu's open state
 * lives in the title, and it also decides whether the batch of prices for the menu is wanted. A
 * chosen pair goes up through `onChangeSymbol`; nothing here stores the market, so the title
 * changes when the parent passes a new `symbol`.
 */
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View, type ViewInstance } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerBatch } from '@/core/market/tickerHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerRecord } from '@/lib/quotation/ticker';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { NavigationLeft, NavigationRight } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { noOutline } from '@/ui/layout/noOutline';
import { Popover } from '@/ui/popovers/Popover';
import { Text } from '@/ui/text/Text';
import { useReadFirst } from '@/ui/text/useReadFirst';
import { priceColor } from '@/ui/tickers/priceColor';
import { usePriceView } from '../hooks/usePriceView';
import { useRelatedSymbols } from '../hooks/useRelatedSymbols';
import { type PriceView, priceFigures } from '../priceFigures';
import { chartIds } from '../testIds';

/**
 * Both sides of the header are 80 wide, which keeps the flexible middle centred. Each menu row has
 * a transparent border of width 1, so that marking the current pair changes just the colours; a
 * border added on selection alone would shift the row's content by 1.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    header: { height: 46, flexDirection: 'row', alignItems: 'center' },
    side: { width: 80 },
    pair: { flex: 1, height: '100%', alignItems: 'center', justifyContent: 'center' },
    title: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    name: { fontSize: 17, fontWeight: '700', color: theme.accent },
    menu: {
      width: 330,
      maxHeight: 420,
      borderRadius: 12,
      backgroundColor: theme.isLight ? theme.dialog : theme.c_FFFFFF_4,
      boxShadow: theme.isLight ? '0 4px 20px #292C3333' : '0 4px 20px #000000A0',
    },
    list: { padding: 8 },
    row: {
      height: 57,
      paddingHorizontal: 12,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 8,
      borderWidth: 1,
      borderColor: 'transparent',
    },
    current: { borderColor: theme.primary, backgroundColor: theme.primarySub },
    rowName: { flex: 1, fontSize: 15, fontWeight: '500', color: theme.accent },
    figures: { alignItems: 'flex-end' },
    price: { fontSize: 14, fontWeight: '700' },
    other: { fontSize: 11 },
    check: { width: 16 },
  });

interface RowProps {
  symbol: SymbolRecord;
  /**
   * Undefined as long as the batch holds no ticker for this pair, for instance when the menu has
   * just been opened. The row is drawn regardless.
   */
  ticker: TickerRecord | undefined;
  view: PriceView;
  isCurrent: boolean;
  onPress: () => void;
}

/**
 * One row of the menu. It subscribes to nothing itself: ticker and view come from the title, so a
 * single batch serves all rows. Price and second figure share one colour, taken from the ticker,
 * and the second figure is left out when `priceFigures` gives none.
 */
function RelatedPair({ symbol, ticker, view, isCurrent, onPress }: RowProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { price, other } = priceFigures(ticker, symbol, view);
  const color = priceColor(ticker, theme);
  return (
    <TouchableOpacity
      testID={chartIds.related(symbol.symbol)}
      role="menuitem"
      aria-selected={isCurrent}
      style={[styles.row, isCurrent && styles.current]}
      onPress={onPress}
    >
      <Text numberOfLines={1} style={styles.rowName}>
        {symbol.baseDisplay} / {symbol.quote}
      </Text>
      <View style={styles.figures}>
        <Text style={[styles.price, { color }]}>{price}</Text>
        {other && <Text style={[styles.other, { color }]}>= {other}</Text>}
      </View>
      <View style={styles.check}>{isCurrent && <Icon name="check" size={16} color={theme.primary} />}</View>
    </TouchableOpacity>
  );
}

interface Props {
  symbol: SymbolRecord;
  onChangeSymbol: (symbol: SymbolRecord) => void;
  onPressInfo: () => void;
}

/** Name of the pair. A press opens a menu with the coin's other markets. */
function PairTitle({ symbol, onChangeSymbol }: Omit<Props, 'onPressInfo'>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const view = usePriceView();
  // The popover is placed against this view. `collapsable={false}` on it stops React Native from
  // flattening it out of the native tree, which would leave nothing to measure.
  const anchor = useRef<ViewInstance>(null);
  const [isOpen, setOpen] = useState(false);
  const related = useRelatedSymbols(symbol);
  // Prices are asked for while the page has focus and the menu is open. `usePageFocused()` has to
  // stay on the left of `&&`: it is a hook and must run on every render, whereas behind `isOpen`
  // it would be skipped with the menu closed and the order of hooks would change.
  const tickers = useTickerBatch(usePageFocused() && isOpen, related);
  // Closes the menu in either case, then reports the pair if it differs from the present one. With
  // BTC/USDT on show, a press on BTC/USDT just closes the menu, and the parent isn't asked to load
  // the same market again.
  const choose = (next: SymbolRecord) => {
    setOpen(false);
    if (next.symbol !== symbol.symbol) onChangeSymbol(next);
  };
  return (
    <View ref={anchor} collapsable={false} style={styles.pair}>
      <TouchableOpacity
        ref={useReadFirst()}
        testID={chartIds.pair}
        accessibilityHint={$st('chart_change_pair')}
        aria-expanded={isOpen}
        style={styles.title}
        onPress={() => setOpen(true)}
      >
        <IconCoinMarket target={symbol.baseDisplay} isLeverage={symbol.isLeverage} size={20} />
        <Text role="heading" style={styles.name}>
          {symbol.baseDisplay}/{symbol.quote}
        </Text>
        <Icon name="arrowDownSolid" size={14} color={theme.accentSub} />
      </TouchableOpacity>
      <Popover isOpen={isOpen} anchor={anchor} placement="below" align="center" onClose={() => setOpen(false)}>
        <View style={styles.menu}>
          <ScrollView role="menu" contentContainerStyle={styles.list}>
            {related.map((other) => (
              <RelatedPair
                key={other.symbol}
                symbol={other}
                ticker={tickers?.get(other.symbol)}
                view={view}
                isCurrent={other.symbol === symbol.symbol}
                onPress={() => choose(other)}
              />
            ))}
          </ScrollView>
        </View>
      </Popover>
    </View>
  );
}

/**
 * Title of a market that isn't spot. It has no press handler and no menu, so the ref from
 * `useReadFirst` sits on the text itself here, not on a button as in `PairTitle`. The icon gets no
 * leverage flag either.
 */
function ContractTitle({ symbol: { baseDisplay, quote } }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={[styles.pair, styles.title]}>
      <IconCoinMarket target={baseDisplay} size={20} />
      <Text ref={useReadFirst()} role="heading" style={[styles.name, noOutline]}>
        {baseDisplay}/{quote} {$st('future_prerpetual')}
      </Text>
    </View>
  );
}

/**
 * `isSpot` picks one of two components instead of hiding parts of one, so the menu's hooks for
 * related pairs and tickers don't run for a contract.
 */
export function CoinMarketHeader({ symbol, onChangeSymbol, onPressInfo }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.header}>
      <NavigationLeft style={styles.side} />
      {symbol.isSpot ? (
        <PairTitle symbol={symbol} onChangeSymbol={onChangeSymbol} />
      ) : (
        <ContractTitle symbol={symbol} />
      )}
      <NavigationRight
        icon="info"
        testID={chartIds.info}
        accessibilityLabel={$st('chart_coin_info', { coin: symbol.baseDisplay })}
        style={styles.side}
        onPress={onPressInfo}
      />
    </View>
  );
}
