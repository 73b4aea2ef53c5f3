/*
 * Draws the live price of a market with its change in percent, a second line that depends on the
 * kind of market, and the high, low and volume of the day. One ticker feeds all of these through
 * `priceFigures`, which returns finished texts, and `priceColor` gives the shared colour. On the
 * second line a spot market shows its other price, gain or mark price and perhaps an index price;
 * a contract shows its funding instead. The funding line and the day's figures are components of
 * their own, so they can update or rest apart from the price.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useFundingDisplay } from '@/core/market/fundingHooks';
import { useTicker } from '@/core/market/tickerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { priceWithCoin } from '@/lib/common/figures';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { Text } from '@/ui/text/Text';
import { priceColor } from '@/ui/tickers/priceColor';
import { usePriceView } from '../hooks/usePriceView';
import { indexPriceText, priceFigures } from '../priceFigures';
import { chartIds } from '../testIds';

/**
 * The negative margin of -15 on `day` cancels the horizontal padding of 15 on `data`, so both
 * numbers have to change together.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    data: { paddingTop: 4, paddingBottom: 12, paddingHorizontal: 15, gap: 6, alignItems: 'center' },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    price: { fontSize: 30, lineHeight: 36, fontWeight: '700' },
    badge: { paddingHorizontal: 6, paddingVertical: 2, borderRadius: 4 },
    percent: { fontSize: 13, fontWeight: '700' },
    small: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    // These figures take the page's whole width: prices of cheap coins are long, and need two lines on narrow phones.
    day: {
      marginHorizontal: -15,
      paddingHorizontal: 14,
      paddingVertical: 6,
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'center',
      columnGap: 14,
      rowGap: 2,
      borderRadius: 14,
    },
    ground: { backgroundColor: theme.divider },
    figure: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    value: { fontWeight: '500', color: theme.accent },
  });

/** A figure of the last 24 hours. Drawn by itself, since it changes far less often than the price. */
const DayFigure = memo(function DayFigure({ title, value }: { title: string; value: string }) {
  // `memo` compares `title` and `value`, both plain strings, so a new ticker that leaves the high
  // as it was doesn't draw that figure again. Passing an object or an inline function as a prop
  // would undo this.
  const styles = useStyle(createStyles);
  return (
    <Text numberOfLines={1} style={styles.figure}>
      {title} <Text style={[styles.figure, styles.value]}>{value}</Text>
    </Text>
  );
});

/**
 * Kept as a component because `useFundingDisplay` is a hook and can't be called behind a
 * condition. Mounted for contracts alone, it spares spot markets the funding data, and updates
 * from that hook redraw this one line and not the whole block.
 */
function FundingLine({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <Text testID={chartIds.funding} style={styles.small}>
      {$st('future_funding_fee')}: {useFundingDisplay(symbol)}
    </Text>
  );
}

/**
 * `markPrice` and `indexPrice` take effect for spot markets; the contract branch reads neither. An
 * absent index price draws no element, while an empty one still draws its title, followed by
 * dashes.
 */
interface Props {
  symbol: SymbolRecord;
  /** Mark price, shown instead of the change of the price. */
  markPrice?: { price: DecimalInput; quote: string };
  /** Index price in US dollars. Absent if it isn't wanted, empty while it isn't known. */
  indexPrice?: string;
}

/** Live price of a market, with its figures of the last 24 hours. */
export function CoinPriceDataView({ symbol, markPrice, indexPrice }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // May be undefined until a price has arrived. `priceFigures` and `priceColor` take it as it is,
  // so the layout is there from the first render.
  const ticker = useTicker(symbol.base, symbol.quote);
  const figures = priceFigures(ticker, symbol, usePriceView());
  // The badge appends `22` to this colour as its alpha, 34 of 255 or about 13%, which makes a pale
  // ground in the same hue. That works for colours written as `#RRGGBB`; a named or `rgb()` colour
  // would become invalid.
  const color = priceColor(ticker, theme);
  return (
    <View style={styles.data}>
      <View style={styles.line}>
        <Text testID={chartIds.price} numberOfLines={1} style={[styles.price, { color }]}>
          {figures.price}
        </Text>
        <View style={[styles.badge, { backgroundColor: `${color}22` }]}>
          <Text testID={chartIds.change} style={[styles.percent, { color }]}>
            {figures.percent}
          </Text>
        </View>
      </View>
      <View style={styles.line}>
        {symbol.isSpot ? (
          <>
            {figures.other && <Text style={styles.small}>= {figures.other}</Text>}
            <Text testID={chartIds.gain} style={[styles.small, { color }]}>
              {markPrice
                ? `${$st('future_mark_price')} ${priceWithCoin(markPrice.price, markPrice.quote, symbol)}`
                : figures.change}
            </Text>
            {indexPrice !== undefined && (
              <Text testID={chartIds.indexPrice} style={[styles.small, { color }]}>
                {$st('index_price')} {indexPriceText(indexPrice, symbol)}
              </Text>
            )}
          </>
        ) : (
          <FundingLine symbol={symbol} />
        )}
      </View>
      <View style={[styles.day, styles.ground]}>
        <DayFigure title={$st('quotestchart_24hight')} value={figures.high} />
        <DayFigure title={$st('quotestchart_24low')} value={figures.low} />
        <DayFigure title={$st('quotestchart_24vol')} value={figures.volume} />
      </View>
    </View>
  );
}
