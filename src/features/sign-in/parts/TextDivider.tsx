/*
 * Draws a horizontal line that a text can split in two. Without a text a single line takes the
 * whole width.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    line: { flex: 1, backgroundColor: theme.secondarySub },
    text: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

interface Props {
  text?: string;
  /**
   * Thickness of the line.
   */
  size?: number;
  /**
   * Space above and below the row; the distance between word and line is fixed in the styles.
   */
  gap?: number;
  style?: ViewStyle;
}

/** A line across the page, with a word in its middle. */
export function TextDivider({ text, size = 0.5, gap = 16, style }: Props) {
  const styles = useStyle(createStyles);
  // Used on both sides of the text. Each copy has flex 1, so they share the remaining width
  // equally and the word stays in the middle.
  const line = <View style={[styles.line, { height: size }]} />;
  return (
    <View style={[styles.row, { marginVertical: gap }, style]}>
      {line}
      {text && <Text style={styles.text}>{text}</Text>}
      {text && line}
    </View>
  );
}
