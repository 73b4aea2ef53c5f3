/*
 * Invites users to create their first bot, with a drawn example of a grid above the text.
 * `GridPicture` is built from constants in the coordinates of its 220 by 110 view box and takes
 * only its colours from the theme. The press is left to the caller.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { Circle, Path, Svg } from '@/ui/icons/svg';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { botIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      alignItems: 'center',
      marginHorizontal: 12,
      padding: 24,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    title: { marginTop: 20 },
    text: {
      marginTop: 8,
      marginBottom: 24,
      fontSize: 14,
      lineHeight: 20,
      textAlign: 'center',
      color: theme.accentSub,
    },
  });

/** A price between the lines of a grid: bought at the lower ones, sold at the upper ones. */
const COURSE = 'M8 74L38 92L66 58L92 76L124 34L150 52L182 22L212 44';
/**
 * Heights of the grid's lines, 22 units apart. In SVG, y grows downwards, so 20 is the highest
 * price and 86 the lowest.
 */
const LINES = [20, 42, 64, 86];
/**
 * The low corners of `COURSE`, copied from its path: a change of the path has to be repeated here
 * and in `SOLD`, or the dots leave the line.
 */
const BOUGHT = [
  [38, 92],
  [92, 76],
  [150, 52],
] as const;
/**
 * The high corners that follow: bought at y = 92, sold at y = 58, which is the higher price.
 */
const SOLD = [
  [66, 58],
  [124, 34],
  [182, 22],
] as const;

function GridPicture() {
  const theme = useTheme();
  // x serves as the key, so it must be unique within a list. The outline in the card's colour sets
  // each dot off from the line beneath.
  const dots = (places: typeof BOUGHT | typeof SOLD, color: string) =>
    places.map(([x, y]) => <Circle key={x} cx={x} cy={y} r={5} fill={color} stroke={theme.card} strokeWidth={2} />);
  // Order matters, as SVG paints later elements on top: grid first, then the course, then the
  // dots.
  return (
    <Svg width={220} height={110} viewBox="0 0 220 110" fill="none">
      {LINES.map((y) => (
        <Path key={y} d={`M0 ${y}H220`} stroke={theme.secondarySub} strokeDasharray="3 5" />
      ))}
      <Path d={COURSE} stroke={theme.primary} strokeWidth={2.5} strokeLinecap="round" strokeLinejoin="round" />
      {dots(BOUGHT, theme.increase)}
      {dots(SOLD, theme.decrease)}
    </Svg>
  );
}

/** Stands in place of the list for users without bots: tells what bots are, and leads to the first one. */
export function FirstBotView({ onPress }: { onPress: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.card} testID={botIds.first}>
      <GridPicture />
      <CenterTitleText text={$st('bot_first_title')} style={styles.title} />
      <Text style={styles.text}>{$st('bot_first_text')}</Text>
      <PButton type="primary" block text={$st('bot_first_button')} onPress={onPress} />
    </View>
  );
}
