/*
 * Provides a hook whose returned function opens a sheet that explains the test figures of a
 * suggested grid. The sheet's content is translated text in three titled parts, with a drawing in
 * the middle one that shows what a largest drop means. Nothing is chosen in the sheet, so it hands
 * no result back to the caller.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Circle, Path, Svg } from '@/ui/icons/svg';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { marginTop: 16, marginBottom: 8, fontSize: 15, fontWeight: '700', color: theme.accent },
    text: { fontSize: 14, lineHeight: 20, color: theme.accentSub },
    figure: { alignItems: 'center', marginTop: 12 },
  });

/** Picture of a price that falls from its highest point to its lowest one. */
function DropFigure() {
  // The peak at 84,18 and the low at 196,100 each occur three times: in the price line, as the
  // start of a dashed line and as a circle. The arrow runs from 22 to 96, which leaves 4 units to
  // each dashed line. Moving one point means moving all of these together.
  const theme = useTheme();
  return (
    <Svg width={284} height={123} viewBox="0 0 284 123" fill="none">
      <Path d="M84 18H236M196 100H236" stroke={theme.secondarySub} strokeWidth={1.5} strokeDasharray="4 5" />
      <Path
        d="M14 78L46 48L62 60L84 18L112 52L130 40L160 82L174 70L196 100"
        stroke={theme.primary}
        strokeWidth={2.5}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      <Path
        d="M228 22V96M223 90L228 96L233 90"
        stroke={theme.decrease}
        strokeWidth={2}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      <Circle cx={84} cy={18} r={4.5} fill={theme.decrease} />
      <Circle cx={196} cy={100} r={4.5} fill={theme.decrease} />
    </Svg>
  );
}

function Explanation() {
  const styles = useStyle(createStyles);
  // The list of keys below is marked as const so that they keep their literal types, which the
  // translator's typed keys call for; as plain strings they would lose that check.
  const $st = useStr();
  return (
    <View>
      <Text style={styles.title}>{$st('grid_ai2_modes')}</Text>
      {(
        [
          'grid_ai2_backtest_parameters_des1',
          'grid_ai2_backtest_parameters_des2',
          'grid_ai2_backtest_parameters_des3',
        ] as const
      ).map((key) => (
        <Text key={key} style={styles.text}>
          · {$st(key)}
        </Text>
      ))}
      <Text style={styles.title}>{$st('grid_ai2_max_drop')}</Text>
      <Text style={styles.text}>{$st('grid_ai2_max_drop_desc')}</Text>
      <View style={styles.figure}>
        <DropFigure />
      </View>
      <Text style={styles.title}>{$st('grid_ai2_volatility')}</Text>
      <Text style={styles.text}>{$st('grid_ai2_volatility_des')}</Text>
    </View>
  );
}

/** Function that opens an explanation of the figures of a suggested grid. */
export function useGridAIStrategyInfoSheet(): () => void {
  const $st = useStr();
  const { open } = useSheetWithUI();
  return () =>
    void open({
      title: $st('grid_ai2_backtest_parameters'),
      // Gives an element and doesn't call Explanation as a function, so its hooks belong to its
      // own render and not to the code that opens the sheet.
      getContent: () => <Explanation />,
      // Confirming does nothing but close the sheet.
      onOk: ({ onClose }) => onClose(),
    });
}
