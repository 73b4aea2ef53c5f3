/*
 * Draws a vertical price ladder with one row per line, in the order in which the caller passes
 * them. The outer component measures the whole set first, because the bar lengths and the width of
 * the price column depend on the largest amount and the longest price. Each row then puts the
 * price on the left, a mark on a continuous track in the middle, and either an order bar or the
 * button for the current price on the right. Colors and icons follow from the kind of the line.
 * Nothing is sorted or stored here, so the first and last rows are simply the ends of the given
 * list.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { getSpreadPercent } from '@/lib/bot-trading/martingale/round';
import { amountText, priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { shortAmount } from '@/ui/numbers/shortAmount';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { martingaleDetailIds } from '../testIds';
import type { LadderLine } from './ladderLines';

/**
 * Row and track share this height, so the track pieces of neighboring rows meet without a gap.
 * Half of it, 18 points, is the center of a mark.
 */
const ROW = 36;
/**
 * Diameter of a mark. The ring's border of 4 points on both sides leaves a hole of 14 - 8 = 6
 * points.
 */
const DOT = 14;
/** Width of a digit in the prices, in points. */
const DIGIT = 6.8;
/**
 * Width of the column with the marks. It is also subtracted when the room for an order's text is
 * worked out.
 */
const TRACK = 34;
/** Width of the space around the ladder and around an order's text, in points. */
const AROUND = 64;

/**
 * `first` and `last` cut the track at the center of the mark, so it doesn't stick out beyond the
 * ends of the ladder. A ladder of one row gets both, top 18 and bottom 18 in a height of 36, which
 * leaves no track at all.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    ladder: { paddingVertical: 4, ...ownSize },
    row: { height: ROW, flexDirection: 'row', alignItems: 'center' },
    left: { minWidth: 62, alignItems: 'flex-end' },
    price: { fontSize: 12, lineHeight: 16, fontWeight: '500', color: theme.accent },
    distance: { fontSize: 10, lineHeight: 13, color: theme.accentSub },
    track: { width: TRACK, height: ROW, alignItems: 'center', justifyContent: 'center' },
    line: { position: 'absolute', top: 0, bottom: 0, width: 3, backgroundColor: theme.c_E4E7ED_26282C },
    first: { top: ROW / 2 },
    last: { bottom: ROW / 2 },
    dot: { width: DOT, height: DOT, borderRadius: DOT / 2, alignItems: 'center', justifyContent: 'center' },
    ring: { borderWidth: 4, backgroundColor: theme.card },
    bar: { flex: 1, height: 28, borderRadius: 6, justifyContent: 'center', overflow: 'hidden' },
    part: { position: 'absolute', left: 0, top: 0, bottom: 0, borderRadius: 6 },
    planned: { borderWidth: 1, borderStyle: 'dashed' },
    text: { paddingHorizontal: 8, lineHeight: 16 },
    now: {
      alignSelf: 'center',
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      height: 28,
      paddingHorizontal: 10,
      borderRadius: 6,
      backgroundColor: '#292C33',
    },
    nowText: { fontSize: 12, lineHeight: 16, fontWeight: '500', color: '#FFFFFF' },
  });

/**
 * The current price has no entry, so its mark stays a plain dot.
 */
const SIGNS: Partial<Record<LadderLine['kind'], IconName>> = { buy: 'arrowDown', sale: 'arrowUp', bought: 'check' };

/**
 * Looks the color up by kind. The table names all four kinds, so a new kind needs a color here
 * too. It reads the theme through a hook, so components must call it unconditionally.
 */
function useColor({ kind }: LadderLine): string {
  const { increase, decrease, accentSub, accent } = useTheme();
  return { buy: increase, sale: decrease, bought: accentSub, price: accent }[kind];
}

interface RowProps {
  line: LadderLine;
  symbol: SymbolRecord;
  currentPrice: number | undefined;
  /** Size of the order, in percent of the largest one. */
  share: number;
  /**
   * Width of the price column in points, equal for all rows so that the marks stand exactly below
   * each other.
   */
  width: number;
  isFirst: boolean;
  isLast: boolean;
}

/** The line's mark on the scale of prices. */
function Mark({ line, isFirst, isLast }: Pick<RowProps, 'line' | 'isFirst' | 'isLast'>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const color = useColor(line);
  // Undefined for the current price, and then no icon is drawn inside the dot.
  const sign = SIGNS[line.kind];
  return (
    <View style={styles.track}>
      <View style={[styles.line, isFirst && styles.first, isLast && styles.last]} />
      {line.isTracking ? (
        <View style={[styles.dot, styles.ring, { borderColor: color }]} />
      ) : (
        <View style={[styles.dot, { backgroundColor: color }]}>
          {sign && <Icon name={sign} size={10} color={theme.card} />}
        </View>
      )}
    </View>
  );
}

/**
 * Draws the order's size as a tinted bar behind its text. Both layers use the color of the line's
 * kind. The two digits appended to the color are its opacity in hex, about 12% for the fill (1F)
 * and 50% for the dashed border (80), so the theme has to give these colors as six hex digits.
 */
function Order({ line, symbol, share, width }: Pick<RowProps, 'line' | 'symbol' | 'share' | 'width'>) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const color = useColor(line);
  // What the text may take up once the margins, the track and the price column are subtracted. On
  // a page of 390 points with a price column of 68, that is 390 - 64 - 34 - 68 = 224.
  const room = usePageWidth() - AROUND - TRACK - width;
  // Builds both the full and the short version of the text, so that they differ in nothing but the
  // amount.
  const textOf = (amount: string) => `${$st(line.label)} ${amount} ${symbol.baseDisplay}`;
  return (
    <View style={styles.bar}>
      <View
        style={[
          styles.part,
          { width: `${share}%`, backgroundColor: `${color}1F` },
          line.isPlanned && [styles.planned, { borderColor: `${color}80` }],
        ]}
      />
      <AutoFitText
        room={room}
        maxFontSize={12}
        short={textOf(shortAmount(line.amount))}
        style={[styles.text, { color }]}
      >
        {textOf(amountText(line.amount, '', { market: symbol }))}
      </AutoFitText>
    </View>
  );
}

/** The current price, among the orders. A press opens the chart. */
function PriceOfNow({ line, symbol }: Pick<RowProps, 'line' | 'symbol'>) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <TouchableOpacity
      accessibilityRole="link"
      hitSlop={6}
      style={styles.now}
      onPress={() => navigate(MainRouterName.CoinMarket, { symbol })}
    >
      <Icon name="candles" size={14} color="#FFFFFF" />
      <Text style={styles.nowText}>{$st(line.label)}</Text>
    </TouchableOpacity>
  );
}

/**
 * Lays out one line. The left column holds the price with its distance from the current price
 * below it. A line without a price shows the waiting text there instead, in the smaller style, and
 * has no distance.
 */
function LadderRow({ line, symbol, currentPrice, width, ...props }: RowProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The row of the current price leaves out the distance, which would compare the price with
  // itself, and gets the button in place of a bar.
  const isNow = line.kind === 'price';
  // A price of zero counts as absent, just like undefined.
  const price = line.price ? priceText(line.price, symbol) : undefined;
  return (
    <View testID={martingaleDetailIds.line(line.kind)} style={styles.row}>
      <View style={[styles.left, { width }]}>
        <Text numberOfLines={1} style={price ? styles.price : styles.distance}>
          {price ?? $st('mtg_smart_open_order_waiting_trigger')}
        </Text>
        {price !== undefined && !isNow && (
          <Text style={styles.distance}>
            {currentPrice ? getSpreadPercent(line.price, currentPrice) : UNKNOWN_FIGURE}
          </Text>
        )}
      </View>
      <Mark line={line} isFirst={props.isFirst} isLast={props.isLast} />
      {isNow ? (
        <PriceOfNow line={line} symbol={symbol} />
      ) : (
        <Order line={line} symbol={symbol} share={props.share} width={width} />
      )}
    </View>
  );
}

interface Props {
  lines: readonly LadderLine[];
  symbol: SymbolRecord;
  currentPrice: number | undefined;
}

/** The round's orders on a scale of prices, the highest on top, with the current price between them. */
export function OrderLadder({ lines, symbol, currentPrice }: Props) {
  const styles = useStyle(createStyles);
  // The current price has amount 0, so it doesn't affect the scale. With amounts 1 and 4 the bars
  // are 25% and 100% wide. If all amounts are 0, the check on `largest` below avoids a division by
  // zero.
  const largest = Math.max(...lines.map(({ amount }) => amount));
  // Length of the longest price text in characters, where a missing price is measured as 0. Two
  // spare characters are added below: 8 characters give (8 + 2) * 6.8 = 68 points.
  const longest = Math.max(...lines.map(({ price = 0 }) => priceText(price, symbol).length));
  return (
    <View testID={martingaleDetailIds.ladder} style={styles.ladder}>
      {lines.map((line, index) => (
        <LadderRow
          key={line.key}
          line={line}
          symbol={symbol}
          currentPrice={currentPrice}
          share={largest > 0 ? (100 * line.amount) / largest : 0}
          width={(longest + 2) * DIGIT}
          isFirst={index === 0}
          isLast={index === lines.length - 1}
        />
      ))}
    </View>
  );
}
