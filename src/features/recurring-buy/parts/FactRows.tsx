/*
 * Turns a list of titled values into one left-right text row each, inside a single View. The
 * caller's style comes after the ruled one, so it can override the margin and padding that the
 * line above the rows brings.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    ruled: { marginTop: 12, paddingTop: 6, borderTopWidth: StyleSheet.hairlineWidth, borderColor: theme.divider },
    name: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    value: { fontSize: 13, lineHeight: 18, fontWeight: '500' },
  });

interface Props {
  /**
   * Titles double as React keys, so they must differ within one list. The optional third element
   * colours the value and never the title.
   */
  rows: readonly (readonly [title: string, value: string, color?: string])[];
  /** Draws a line above the rows, to set them off. */
  isRuled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Rows with a name and a value each. */
export function FactRows({ rows, isRuled, style, testID }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View testID={testID} style={[isRuled && styles.ruled, style]}>
      {rows.map(([title, value, color]) => (
        <LeftRightTextRow
          key={title}
          leftText={title}
          rightText={value}
          leftTextStyle={styles.name}
          rightTextStyle={[styles.value, color !== undefined && { color }]}
        />
      ))}
    </View>
  );
}
