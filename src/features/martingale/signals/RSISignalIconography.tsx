/*
 * Draws a fixed sketch of an indicator's curve between two dashed levels, under a translated
 * explanation. The curve is the same for each signal and doesn't use its parameters; only the
 * colours follow the theme.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Circle, Path, Svg } from '@/ui/icons/svg';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginBottom: 10, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    picture: { alignItems: 'center' },
  });

/** Picture of a relative strength index (RSI) that falls below its level, where the bot begins. */
export function RSISignalIconography() {
  // In the drawing, y grows downwards: the upper level is at y = 36 and the lower one at y = 118.
  // The curve first reaches the lower level at x = 196, where the circle sits, and the arrow rises
  // from just above it. Whoever moves that point has to move the path, the circle and the arrow
  // together.
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View>
      <Text style={styles.text}>{$st('rsi_iconography_desc')}</Text>
      <View style={styles.picture}>
        <Svg width={327} height={164} viewBox="0 0 327 164" fill="none">
          <Path d="M8 36H319M8 118H319" stroke={theme.secondarySub} strokeWidth={1.5} strokeDasharray="4 5" />
          <Path
            d="M10 84L34 62L56 74L82 46L104 66L126 56L150 92L172 80L196 118L214 142L234 126L254 96L274 104L298 66L316 74"
            stroke={theme.primary}
            strokeWidth={2.5}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
          <Circle cx={196} cy={118} r={5} fill={theme.increase} />
          <Path
            d="M196 112V92M191 98L196 92L201 98"
            stroke={theme.increase}
            strokeWidth={2}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        </Svg>
      </View>
    </View>
  );
}
