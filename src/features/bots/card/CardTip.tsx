/*
 * Draws a short text in a tinted, rounded box with a margin below it, which keeps the figures that
 * follow at a distance. The box has no fixed height, so it grows with a text that wraps.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tip: {
      marginBottom: 12,
      paddingHorizontal: 12,
      paddingVertical: 8,
      borderRadius: 8,
      backgroundColor: theme.c_FFF4DF_26282C,
    },
    text: { fontSize: 12, lineHeight: 17, color: theme.accent },
  });

/** Over the figures of a card: what its bot waits for. */
export function CardTip({ text }: { text: string }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.tip}>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}
