/*
 * Draws two small charts that explain trailing sales and trailing buys. One drawing serves both:
 * it is made for the sale and flipped vertically for the buy. The labels stand beside the chart,
 * outside the flipped view, so they stay readable and have to be passed in the order in which they
 * appear from top to bottom.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { Circle, Path, Svg } from '@/ui/icons/svg';
import { Text } from '@/ui/text/Text';

/**
 * The chart's coordinates depend on this height. The dashed lines at 10 and 62 add up to 72 and
 * the middle one is at 36, so a flip swaps the outer lines and leaves the middle one in place.
 */
const HEIGHT = 72;
/**
 * Leaves space for the circle at the end of the path: 140 plus a radius of 5 and half its border
 * of 3 reaches 146.5.
 */
const WIDTH = 150;
/**
 * Line of a price that rises beyond the trigger, turns at its highest, and falls to the price at which the bot sells.
 */
const PATH = 'M4 64L24 52L40 58L66 30L80 36L108 10L140 36';

/**
 * `texts` is as high as the chart and spreads three lines of 15 points over it. Their centers are
 * at 7.5, 36 and 64.5, close to the dashed lines at 10, 36 and 62.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, gap: 20, borderRadius: 16, backgroundColor: theme.card },
    title: { marginBottom: 10, fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.accent },
    row: { flexDirection: 'row', gap: 12 },
    texts: { flex: 1, height: HEIGHT, justifyContent: 'space-between' },
    text: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    middle: { fontWeight: '700' },
  });

interface ItemProps {
  /**
   * Keys of translations, not finished texts. The keys in `texts` double as React keys, so they
   * must differ within one item.
   */
  title: MessageKey;
  color: string;
  /** Labels, from the highest price to the lowest. */
  texts: readonly [MessageKey, MessageKey, MessageKey];
  isUpsideDown?: boolean;
}

/**
 * Draws one chart with its labels. The given color marks what belongs to the bot's own order: the
 * middle dashed line, the circle on it where the path ends, and the middle label.
 */
function LegendItem({ title, color, texts, isUpsideDown }: ItemProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View>
      <Text style={styles.title}>{$st(title)}</Text>
      <View style={styles.row}>
        <View style={isUpsideDown && { transform: [{ scaleY: -1 }] }}>
          <Svg width={WIDTH} height={HEIGHT} viewBox={`0 0 ${WIDTH} ${HEIGHT}`} fill="none">
            <Path d={`M0 10H${WIDTH}M0 62H${WIDTH}`} stroke={theme.secondarySub} strokeDasharray="3 3" />
            <Path d={`M0 36H${WIDTH}`} stroke={color} strokeDasharray="3 3" />
            <Path d={PATH} stroke={theme.accentSub} strokeWidth={2} strokeLinejoin="round" strokeLinecap="round" />
            <Circle cx={140} cy={36} r={5} fill={theme.card} stroke={color} strokeWidth={3} />
          </Svg>
        </View>
        <View style={styles.texts}>
          {texts.map((text, index) => (
            <Text key={text} numberOfLines={1} style={[styles.text, index === 1 && [styles.middle, { color }]]}>
              {$st(text)}
            </Text>
          ))}
        </View>
      </View>
    </View>
  );
}

/** Explains how a bot with trailing prices sells and buys. */
export function TrailingLegend() {
  const styles = useStyle(createStyles);
  // The sale takes the color of falling prices and the buy that of rising ones, as the ladder does
  // for its orders.
  const { increase, decrease } = useTheme();
  return (
    <View style={styles.card}>
      <LegendItem
        title="mtg_trailing_sell_legend"
        color={decrease}
        texts={['mtg_trailing_high_price', 'mtg_trailing_sell_price', 'mtg_trailing_sell_touched']}
      />
      <LegendItem
        title="mtg_trailing_buy_legend"
        color={increase}
        texts={['mtg_trailing_buy_touched', 'mtg_trailing_buy_price', 'mtg_trailing_low_price']}
        isUpsideDown
      />
    </View>
  );
}
