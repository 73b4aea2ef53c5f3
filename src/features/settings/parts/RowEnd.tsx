/*
 * Lays out an optional text and a fixed arrow side by side, in colours of the current theme. Only
 * undefined leaves the arrow alone: the check isn't for truthiness, so a blank text still takes
 * its place in the row and keeps the gap of 6.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    end: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    text: { fontSize: 14, lineHeight: 20, color: theme.accentSub },
  });

/** Right end of a row: the current state as a text, and an arrow. */
export function RowEnd({ text }: { text?: string }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View style={styles.end}>
      {text !== undefined && <Text style={styles.text}>{text}</Text>}
      <Icon name="chevronRight" size={20} color={theme.secondary} />
    </View>
  );
}
