/*
 * Draws a product's price line against its strike, beside two bands that tell what comes back on
 * either side. Prices are read for a window of time, and between readings the index price with the
 * server's time makes the newest point. The layout of the line and the side of the strike are
 * worked out from the same data, and that side decides the line's colour and which band stands
 * out. Props hold times in milliseconds while the window counts in seconds, so times are converted
 * on the way in and back again for the dates.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { interval } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useDualIndexPriceWithEnable } from '@/core/market/dualIndexHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useLive } from '@/core/useLive';
import { amountText, priceText } from '@/lib/common/figures';
import { followByReading } from '@/lib/common/follow';
import { now } from '@/lib/common/serverTime';
import { calculateDCFMReturn, calculateTrialReturn, type DualProduct } from '@/lib/earn/dualFigures';
import { getAppropriateQuote, getDualPolyLineWindow, queryDualLine } from '@/lib/earn/dualLine';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Circle, Line, Path, Svg } from '@/ui/icons/svg';
import { useComponentSize } from '@/ui/layout/useComponentSize';
import { Loaded } from '@/ui/loading/Loaded';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { useEndText } from '../parts/times';
import { useIndexMarket } from '../parts/useIndexMarket';
import { dualIds } from '../testIds';
import { isAboveStrike, layOutLine } from './lineLayout';

/**
 * Height of the line's drawing and of both bands together, so that they share one vertical scale.
 */
const HEIGHT = 170;
/**
 * Width of the bands. The row of dates leaves the same space free on its right, so the last date
 * ends below the line and not below the bands.
 */
const BANDS = 112;
/** How often the chart's prices are read (ms). In between, its last point follows the index price. */
const READ_EVERY = 60_000;

const DOLLAR = '#00B070';
/** Colours of the coins. Each side of the strike is drawn in the colour of the coin that comes back there. */
const COIN_COLORS: Readonly<Record<string, string>> = { BTC: '#FAA72F', USDT: DOLLAR, USDC: DOLLAR, BUSD: DOLLAR };
/**
 * Must give a colour of six hex digits, since a band appends two more for its opacity.
 */
const colorOf = (coin: string): string => COIN_COLORS[coin] ?? '#6A8FF8';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: HEIGHT, flexDirection: 'row' },
    line: { flex: 1 },
    bands: { width: BANDS, ...ownSize },
    band: { justifyContent: 'center', padding: 8, gap: 2, borderLeftWidth: 1, overflow: 'hidden' },
    when: { fontSize: 11, lineHeight: 14, color: theme.accentSub },
    sum: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: theme.accent },
    strike: { position: 'absolute', right: 6, fontSize: 11, lineHeight: 14, color: theme.accentSub },
    price: { position: 'absolute' },
    priceText: { fontSize: 11, lineHeight: 14, fontWeight: '700' },
    dates: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 6, paddingRight: BANDS },
    date: { fontSize: 11, lineHeight: 14, color: theme.accentSub },
  });

/** Prices for the chart of a product or an investment, read again each minute. */
function useDualPolyline(base: string, quote: string, end: number, start?: number) {
  // The window is part of the key of the live prices, so it is kept until the start or the end
  // changes and not made anew at each draw.
  const window = useMemo(() => getDualPolyLineWindow(end, start), [end, start]);
  const line = useLive(['dual line', base, quote, window], (reloads) =>
    followByReading({
      name: 'query_unite_candle_data',
      read: () => queryDualLine(base, quote, window),
      gaps: interval(READ_EVERY),
      reloads,
    }),
  );
  // The window goes along with the prices, so that the layout and the date below the chart use the
  // very span that was read.
  return { window, line };
}

interface BandProps {
  title: string;
  amount: string;
  color: string;
  height: number;
  /**
   * Whether the price is now on this band's side of the strike.
   */
  isMeant: boolean;
}

/**
 * The height comes from the chart, which splits its own between two bands. What doesn't fit is cut
 * off.
 */
function Band({ title, amount, color, height, isMeant }: BandProps) {
  const styles = useStyle(createStyles);
  // The last two hex digits are the opacity: 33 is 51 of 255, or 20%, and 12 is 18 of 255, about
  // 7%.
  return (
    <View style={[styles.band, { height, borderColor: color, backgroundColor: `${color}${isMeant ? '33' : '12'}` }]}>
      <Text numberOfLines={1} style={styles.when}>
        {title}
      </Text>
      <Text numberOfLines={2} style={styles.sum}>
        {amount}
      </Text>
    </View>
  );
}

interface Props {
  of: Pick<
    DualProduct,
    | 'base'
    | 'quote'
    | 'currency'
    | 'dual_type'
    | 'strike'
    | 'expire_time'
    | 'base_profit'
    | 'profit_cos_ratio'
    | 'base_precision'
    | 'currency_precision'
  >;
  /** Investment for which the chart tells what comes back. */
  amount: string;
  /** When the investment began (ms). Without it the chart shows as much past as there is time left. */
  since?: number;
  /**
   * Goes to both the layout of the line and the choice of the side, as the latest price does, so
   * the two must be given the same value.
   */
  settledPrice?: string;
  /** The trial fund has paid: only the profit comes back. */
  isTrial?: boolean;
}

/** Chart of the price against the strike, and of what comes back above and below the strike. */
export function DualPriceChart({ of, amount, since, settledPrice, isTrial = false }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const endText = useEndText();
  const { base, quote, expire_time } = of;
  const strike = Number(of.strike);
  // Stays undefined without `since`, because the window then chooses its own start. A 0 would
  // count as a real time.
  const start = since === undefined ? undefined : Math.floor(since / 1000);
  const { window, line } = useDualPolyline(base, quote, Math.floor(expire_time / 1000), start);
  const index = useDualIndexPriceWithEnable(base, true, quote)?.index;
  // Without a market for the coin, the price label is still shown but can't be pressed.
  const symbol = useSymbol(base, getAppropriateQuote(quote));
  const market = useIndexMarket(of);
  // The line and its labels wait for a width above 0. The view that measures it is there before
  // them, so the width can arrive.
  const [{ width }, onLayout] = useComponentSize();
  // Holds the amount and the coin for both sides at once, so the bands don't depend on where the
  // price is now.
  const back = (isTrial ? calculateTrialReturn : calculateDCFMReturn)(amount, of);
  return (
    <View testID={dualIds.chart}>
      <Loaded of={line} height={HEIGHT}>
        {(data) => {
          // In seconds, like the window. Without an index price there is no such point.
          const latest = index ? { x: Math.floor(now() / 1000), y: Number(index) } : undefined;
          const drawn = layOutLine({ data, strike, window, latest, settledPrice, width, height: HEIGHT });
          // Can also be neither true nor false. Then no band stands out, and the line takes the
          // base coin's colour.
          const isAbove = isAboveStrike({ data, strike, latest, settledPrice });
          const color = colorOf(isAbove ? of.currency : base);
          // Whether the price is above the strike. The label of each line stands on the side that faces away from the
          // other line.
          const isHigh = drawn !== undefined && drawn.last.y < drawn.strike;
          // Height of the upper band. Each band keeps at least 48 for its texts: with the strike
          // at y = 10 they get 48 and 122, though the dashed line stays at 10. With no line drawn,
          // both get 85.
          const level = Math.min(HEIGHT - 48, Math.max(48, drawn?.strike ?? HEIGHT / 2));
          return (
            <View style={styles.row}>
              <View style={styles.line} onLayout={onLayout}>
                {drawn && width > 0 && (
                  <>
                    <Svg width={width} height={HEIGHT} pointerEvents="none">
                      <Line
                        x1={0}
                        x2={width}
                        y1={drawn.strike}
                        y2={drawn.strike}
                        stroke={theme.secondary}
                        strokeDasharray={[4, 4]}
                      />
                      <Path d={drawn.path} fill="none" stroke={color} strokeWidth={1.5} strokeLinejoin="round" />
                      <Circle
                        cx={drawn.last.x}
                        cy={drawn.last.y}
                        r={4}
                        fill={theme.bg}
                        stroke={color}
                        strokeWidth={2}
                      />
                    </Svg>
                    <Text style={[styles.strike, { top: isHigh ? drawn.strike + 2 : drawn.strike - 16 }]}>
                      {$st('dual_strike_at', { strike: priceText(strike, { exact: true }) })}
                    </Text>
                    <TouchableOpacity
                      disabled={!symbol}
                      accessibilityLabel={$st('dual_open_market', { base })}
                      style={[
                        styles.price,
                        { top: Math.min(HEIGHT - 16, Math.max(0, drawn.last.y + (isHigh ? -20 : 6))) },
                        drawn.last.x > width / 2 ? { right: width - drawn.last.x + 8 } : { left: drawn.last.x + 8 },
                      ]}
                      onPress={() => symbol && navigate(MainRouterName.CoinMarket, { symbol, enableIndexPrice: true })}
                    >
                      <Text style={[styles.priceText, { color }]}>{priceText(drawn.lastPrice, market)}</Text>
                    </TouchableOpacity>
                  </>
                )}
              </View>
              <View style={styles.bands}>
                <Band
                  title={$st('dual_band_above')}
                  amount={amountText(back.biggerReturn, back.biggerReturnUnit)}
                  color={colorOf(of.currency)}
                  height={level}
                  isMeant={isAbove === true}
                />
                <Band
                  title={$st('dual_band_below')}
                  amount={amountText(back.lowerReturn, back.lowerReturnUnit)}
                  color={colorOf(base)}
                  height={HEIGHT - level}
                  isMeant={isAbove === false}
                />
              </View>
            </View>
          );
        }}
      </Loaded>
      <View style={styles.dates}>
        <Text style={styles.date}>{endText(window.start * 1000)}</Text>
        <Text style={styles.date}>{endText(expire_time)}</Text>
      </View>
    </View>
  );
}
