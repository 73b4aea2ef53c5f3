import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { paddingHorizontal: 4, fontSize: 15, lineHeight: 24, textAlign: 'center', color: theme.colorTextAccent },
  });

/**
 * Note whose text is made anew every second, so that a confirmation that names a time stays true while the user thinks.
 */
export function LiveNote({ read }: { read: () => string }) {
  const styles = useStyle(createStyles);
  return <Text style={styles.text}>{useEverySecond(read)}</Text>;
}
