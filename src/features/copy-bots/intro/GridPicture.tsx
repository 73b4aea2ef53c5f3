/*
 * Draws a fixed diagram of grid trading, with a legend below it that says which dot colour is a
 * buy and which a sale. Nothing in it comes from a real bot: the lines, the price curve and the
 * dots are constants in one coordinate system, and only colours and words come from the theme and
 * the translations.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Circle, Line, Path, Svg } from '@/ui/icons/svg';
import { Text } from '@/ui/text/Text';

/**
 * Size of the drawing's own coordinate system, not of the screen. The picture takes the full width
 * of its box and, at 300 / 150, half that as height, so the constants below scale together.
 */
const WIDTH = 300;
const HEIGHT = 150;
/** Heights of the grid's price lines in the picture. A market price crosses them. */
const PRICES = [25, 58, 91, 124];
/**
 * Dots sit on corners of the price curve that lie on a grid line: { x: 74, y: 91 } is the step
 * "L74 91". Since y grows downwards, the curve falls into each buy, here from 40 to 91. Within
 * each list x must be unique, as it is the React key.
 */
const BUYS = [
  { x: 74, y: 91 },
  { x: 100, y: 124 },
  { x: 205, y: 91 },
];
const SALES = [
  { x: 133, y: 91 },
  { x: 157, y: 58 },
  { x: 250, y: 58 },
];
/**
 * Passes through each dot of both lists, so a moved dot needs the same change here. The corners
 * between them, such as 112 132, are turning points off the lines, where nothing is traded.
 */
const PRICE = `M10 40L74 91L100 124L112 132L133 91L157 58L172 44L205 91L215 98L250 58L290 30`;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { marginTop: 12, padding: 12, borderRadius: 12, backgroundColor: theme.bgSub },
    picture: { width: '100%', aspectRatio: WIDTH / HEIGHT },
    legend: { marginTop: 8, flexDirection: 'row', justifyContent: 'center', gap: 24 },
    mark: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    dot: { width: 10, height: 10, borderRadius: 5 },
    text: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/** Picture of a grid that buys as the price falls from line to line, and sells as it rises. */
export function GridPicture() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const [buy, sale] = [theme.c_increase_1, theme.c_decrease_1];
  const marks = [
    { name: $st('copy_intro_buys'), color: buy },
    { name: $st('copy_intro_sells'), color: sale },
  ];
  return (
    <View accessible accessibilityLabel={$st('copy_bot_intro_buy_sell')} style={styles.box}>
      <Svg viewBox={`0 0 ${WIDTH} ${HEIGHT}`} style={styles.picture}>
        {PRICES.map((y) => (
          <Line key={y} x1={0} x2={WIDTH} y1={y} y2={y} stroke={theme.secondary} strokeDasharray="4 4" />
        ))}
        <Path d={PRICE} fill="none" stroke={theme.accentSub} strokeWidth={2} strokeLinejoin="round" />
        {BUYS.map(({ x, y }) => (
          <Circle key={x} cx={x} cy={y} r={6} fill={buy} />
        ))}
        {SALES.map(({ x, y }) => (
          <Circle key={x} cx={x} cy={y} r={6} fill={sale} />
        ))}
      </Svg>
      <View style={styles.legend}>
        {marks.map(({ name, color }) => (
          <View key={name} style={styles.mark}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <Text style={styles.text}>{name}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}
