/*
 * Shows the market above the order forms: a button with the pair, which opens the symbol picker,
 * then a card with the price, and the order book. The card combines the live ticker with the
 * exchange rate of the user's currency, and draws its figures in one color that follows from the
 * ticker. The price, its change and the worth in that currency are computed anew at each draw, so
 * nothing here has to be kept in step. Both the chart button and the small price line lead to the
 * market's page.
 */
import { StyleSheet, View } from 'react-native';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TradeOrderBook } from '@/features/charts';
import { percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { priceColor } from '@/ui/tickers/priceColor';
import { tradingIds } from '../testIds';
import { TradeTimeLineView } from './TradeTimeLineView';

/**
 * The pair's button is only as wide as its content because of `alignSelf`, so the empty space
 * beside it doesn't react to touches. `figures` and `price` may shrink, which leaves the price
 * line its place on narrow pages.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    assist: { gap: 6 },
    pair: { height: 40, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 6 },
    pairText: { fontSize: 17, fontWeight: '700', color: theme.accent },
    card: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    figures: { flexShrink: 1 },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    /**
     * The price doesn't grow in browsers that enlarge texts. It is large already, and another digit would make it
     * shrink again and move the form below.
     */
    price: { flexShrink: 1, lineHeight: 32, fontWeight: '700', ...ownSize },
    chart: { padding: 4, borderRadius: 6 },
    /** The order book has margins of its own. Its height is kept while it loads. */
    book: { minHeight: 170, marginHorizontal: -12 },
    worth: { fontSize: 12, lineHeight: 16 },
  });

/** Width of what stands beside the price, in points: margins, the button to the chart, and the price line. */
const BESIDE_PRICE = 176;

/**
 * Works without a ticker too: each figure is then passed on as undefined, and the text functions
 * decide what stands in its place.
 */
function PriceCard({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { currency, exchangeRate } = useExchangeRate();
  const ticker = useTicker(symbol.base, symbol.quote);
  // The chart button appends `1A` to this color as its alpha, 26 of 255 or about a tenth. That
  // needs a color written as six hex digits; a name or an `rgb()` value would give no valid
  // background.
  const color = priceColor(ticker, theme);
  // The ticker holds the change as a fraction: 0.025 becomes 2.5 before it is written as a
  // percentage with its sign.
  const percent = percentText(SafeDecimal.known(ticker?.changePercent)?.mul(100), { sign: true });
  const change = $st('manual_change_24h', { change: percent });
  // The worth is only shown if the pair's quote coin differs from the user's currency. Otherwise
  // it would repeat the price above it, and the change stands alone.
  const fiat = priceText(SafeDecimal.known(ticker?.fiat)?.mul(exchangeRate));
  // On a page 375 points wide, 375 - 176 leaves 199 points for the price. Whoever adds something
  // to this row has to raise `BESIDE_PRICE` as well.
  const room = usePageWidth() - BESIDE_PRICE;
  const openChart = () => navigate(MainRouterName.CoinMarket, { symbol });
  return (
    <View style={styles.card}>
      <View style={styles.figures}>
        <View style={styles.line}>
          <AutoFitText testID={tradingIds.price} room={room} maxFontSize={26} style={[styles.price, { color }]}>
            {priceText(ticker?.latest, symbol)}
          </AutoFitText>
          <TouchableOpacity
            accessibilityLabel={$st('manual_open_chart')}
            hitSlop={10}
            style={[styles.chart, { backgroundColor: `${color}1A` }]}
            onPress={openChart}
          >
            <Icon name="candles" size={16} color={color} />
          </TouchableOpacity>
        </View>
        <Text style={[styles.worth, { color }]}>
          {symbol.quote === currency ? change : `= ${fiat} ${currency} (${change})`}
        </Text>
      </View>
      <TradeTimeLineView symbol={symbol} onPress={openChart} />
    </View>
  );
}

/** Overview of a market for users who trade on it: the pair, its price, and the order book. */
export function TradeAssistContainer({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // `base` finds the coin's icon, while the display names are only for the text.
  const { base, baseDisplay, quoteDisplay, isLeverage } = symbol;
  return (
    <View style={styles.assist}>
      <TouchableOpacity
        testID={tradingIds.pair}
        style={styles.pair}
        onPress={() => navigate(MainRouterName.symbolPicker)}
      >
        <IconCoinMarket target={base} isLeverage={isLeverage} size={20} />
        <Text style={styles.pairText}>{`${baseDisplay}/${quoteDisplay}`}</Text>
        <Icon name="chevronDown" size={18} color={theme.accentSub} />
      </TouchableOpacity>
      <PriceCard symbol={symbol} />
      <View style={styles.book}>
        <TradeOrderBook symbol={symbol} />
      </View>
    </View>
  );
}
