/*
 * Draws one market as a row with its icon, pair, prices, volume and change, in layers that redraw
 * separately. `TickerItem` handles presses and passes the symbol, look and visibility to
 * `Figures`, which follows the ticker of that pair and hands it to `TickerPureComponent`. A new
 * price thus redraws the figures, but neither the icon nor the name. `useRowLook` is called once
 * by the list, so the rows share one object instead of each reading styles, price type, exchange
 * rate and zero-fee pairs for themselves.
 */
import { memo, useMemo, useRef } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { type ExchangeRate, useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { MarketPriceType } from '@/core/market/marketVocabulary';
import { useTickerWithFocus } from '@/core/market/tickerHooks';
import { useZeroFeeSymbols } from '@/core/market/zeroFees';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { priceText } from '@/lib/common/figures';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerRecord } from '@/lib/quotation/ticker';
import { parseLeverageInfo } from '@/lib/trade/symbolNames';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { useSteadyPlaces } from '@/ui/numbers/useSteadyPlaces';
import { getFitFontSize } from '@/ui/text/AutoFitText';
import { Text } from '@/ui/text/Text';
import { ChangeBadge } from '@/ui/tickers/ChangeBadge';
import { TickerPairText, ZeroFeeTag } from '@/ui/tickers/TickerPairText';
import { useMarketPriceType } from '../marketContext';
import { marketIds } from '../testIds';

/**
 * The list is told this same height, so the row style and the layout of the list have to use one
 * constant.
 */
export const ROW_HEIGHT = 65;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: ROW_HEIGHT, paddingHorizontal: 15, flexDirection: 'row', alignItems: 'center' },
    figures: { flex: 1, marginLeft: 10, marginRight: 12 },
    texts: { flexDirection: 'row', alignItems: 'center' },
    name: { flex: 1, marginRight: 8, flexDirection: 'row', alignItems: 'center' },
    price: { lineHeight: 20, fontWeight: '700', color: theme.accent },
    /** Puts a price that has no second price below it in the middle of its row. */
    onlyPrice: { top: 8.5 },
    volume: { flex: 1, marginRight: 8 },
    small: { marginTop: 2, fontSize: 11, lineHeight: 15, color: theme.accentSub },
    line: { position: 'absolute', left: 15, right: 15, bottom: 0 },
  });

/** Data that all rows of a list share. */
export interface RowLook {
  styles: ReturnType<typeof createStyles>;
  priceType: MarketPriceType;
  exchangeRate: ExchangeRate;
  /**
   * Entries have the form `BASE/QUOTE`, with the display name of the base, since that is how
   * `Name` looks them up.
   */
  zeroFeePairs: ReadonlySet<string>;
}

/**
 * The object keeps its identity until one of its four parts changes. The memoized parts of a row
 * compare `look` by reference, so a new object on each render of the list would redraw all the
 * rows.
 */
export function useRowLook(): RowLook {
  const styles = useStyle(createStyles);
  const priceType = useMarketPriceType();
  const exchangeRate = useExchangeRate();
  const zeroFeePairs = useZeroFeeSymbols();
  return useMemo(
    () => ({ styles, priceType, exchangeRate, zeroFeePairs }),
    [styles, priceType, exchangeRate, zeroFeePairs],
  );
}

interface FiguresProps {
  /**
   * Compared by reference: an unchanged market must come as the same record, or its row is drawn
   * again.
   */
  symbol: SymbolRecord;
  look: RowLook;
  /** The row is on the screen. Only then does it follow its price. */
  isVisible: boolean;
}

/**
 * Memoized on its own because its parent is drawn again at each new price, while the pair and its
 * tag depend only on `symbol` and `look`.
 */
const Name = memo(function Name({ symbol, look }: { symbol: SymbolRecord; look: RowLook }) {
  const { baseDisplay, quote } = symbol;
  return (
    <View style={look.styles.name}>
      <TickerPairText base={baseDisplay} quote={quote} />
      {look.zeroFeePairs.has(`${baseDisplay}/${quote}`) && <ZeroFeeTag />}
    </View>
  );
});

/** Prices of a row. They are drawn again when a price has changed; a new volume alone waits for the next price. */
const TickerPureComponent = memo(
  function TickerPureComponent({ symbol, ticker, look, isVisible }: FiguresProps & { ticker?: TickerRecord }) {
    // The comparison below the component decides when this body runs. It uses `Object.is` for
    // `fiat` because `NaN === NaN` is false, so a price of NaN would otherwise redraw the row on
    // each update. `fiat` is compared besides `latest` since it can move while the price in the
    // quote coin stands still.
    const { styles, priceType } = look;
    const $st = useStr();
    const { exchangeRate, currency } = look.exchangeRate;
    // The test build counts draws, for the benchmarks.
    if (process.env.EXPO_PUBLIC_USE_BETA === '1') performance.mark?.('market-row-drawn');
    // The key holds the currency as well as the symbol, because the same market has figures of
    // another size in another currency.
    const placesOf = useSteadyPlaces(`${symbol.symbol} ${currency}`);
    // Without a ticker the price counts as 0, so the product doesn't become NaN. A `fiat` of 2.5
    // at a rate of 7 gives 17.5.
    const inCurrency = (ticker?.fiat ?? 0) * exchangeRate;
    const fiat = priceText(inCurrency, { precision: placesOf(inCurrency) });
    const own = priceText(ticker?.latest, symbol);
    // A market whose quote is the display currency has only one price.
    const isOne = symbol.quote === currency;
    // A leveraged token shows its direction, base and leverage in the place where other markets
    // show their volume.
    const token = parseLeverageInfo(symbol);
    // With a USDT market, the display currency CNY and the price type `fiat`, the large price is
    // in CNY and the small one reads `= … USDT`. With another price type the two change places. If
    // quote and currency are equal, `own` is the large price whatever the type, and the small one
    // is left out.
    const isFiatFirst = priceType === MarketPriceType.fiat && !isOne;
    const price = isFiatFirst ? fiat : own;
    // A price with many digits is drawn smaller, to leave room for the name of its pair.
    const fontSize = getFitFontSize(170, price.length, 15);
    return (
      <>
        <View style={styles.figures}>
          <View style={styles.texts}>
            <Name symbol={symbol} look={look} />
            <Text
              numberOfLines={1}
              testID={marketIds.price}
              style={[styles.price, { fontSize }, isOne && styles.onlyPrice]}
            >
              {price}
            </Text>
          </View>
          <View style={styles.texts}>
            <Text numberOfLines={1} style={[styles.small, styles.volume]}>
              {token
                ? $st(token.isLong ? 'market_page_vol_long_x' : 'market_page_vol_short_x', {
                    currency: token.base,
                    leverage: token.leverage,
                  })
                : NumberUtils.toShortString(ticker?.quoteVol, true)}
            </Text>
            {!isOne && (
              <Text numberOfLines={1} style={styles.small}>
                {isFiatFirst ? `= ${own} ${symbol.quote}` : `= ${fiat} ${currency}`}
              </Text>
            )}
          </View>
        </View>
        <ChangeBadge change={ticker?.changePercent} of={symbol.symbol} isVisible={isVisible} />
      </>
    );
  },
  (before, next) =>
    before.symbol === next.symbol &&
    before.ticker?.latest === next.ticker?.latest &&
    Object.is(before.ticker?.fiat, next.ticker?.fiat) &&
    before.look === next.look &&
    before.isVisible === next.isVisible,
);

/** Figures of a row, which follow the prices of its own pair alone. */
function Figures(props: FiguresProps) {
  // The ticker is read outside the memoized component, so each update gets as far as the
  // comparison there and goes no further if no compared value has changed.
  const ticker = useTickerWithFocus(props.symbol.base, props.symbol.quote, false, props.isVisible);
  return <TickerPureComponent {...props} ticker={ticker} />;
}

interface Props extends FiguresProps {
  onPress: (symbol: SymbolRecord) => void;
  /**
   * `row` is the view of the pressed row, or null if it isn't mounted.
   */
  onLongPress: (symbol: SymbolRecord, row: ViewInstance | null) => void;
}

/** A market in a list, with its live price. */
export const TickerItem = memo(function TickerItem({ onPress, onLongPress, ...figures }: Props) {
  // `figures` keeps the handlers out of what `Figures` receives. `TickerItem` itself is memoized,
  // so the list has to pass handlers that stay the same between renders.
  const { symbol, look } = figures;
  const row = useRef<ViewInstance>(null);
  const $st = useStr();
  // The ref is read at the time of the press, since it is still null during the first render. The
  // accessibility action calls this too, which opens the menu without a long touch; it needn't
  // check the action's name, as only one is declared.
  const openMenu = () => onLongPress(symbol, row.current);
  return (
    <TouchableOpacity
      ref={row}
      testID={marketIds.row(symbol.symbol)}
      style={look.styles.row}
      onPress={() => onPress(symbol)}
      onLongPress={openMenu}
      accessibilityActions={[{ name: 'longpress', label: $st('market_page_type_picks') }]}
      onAccessibilityAction={openMenu}
    >
      <IconCoinMarket target={symbol.baseDisplay} isLeverage={symbol.isLeverage} size={24} />
      <Figures {...figures} />
      <HairLineDivider style={look.styles.line} />
    </TouchableOpacity>
  );
});
