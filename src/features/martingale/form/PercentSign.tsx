/*
 * Draws a small padded sign in a theme colour, a percent sign unless another text is given, such
 * as the minus before a loss.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ sign: { paddingHorizontal: 12, fontSize: 13, color: theme.accentSub } });

/** A sign beside the number in a field. */
export function PercentSign({ text = '%' }: { text?: string }) {
  const styles = useStyle(createStyles);
  return <Text style={styles.sign}>{text}</Text>;
}
