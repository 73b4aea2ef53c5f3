/*
 * Shows the title of the current value and, on a press, reports the item after it; the parent owns
 * the value and has to pass the new one back.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    button: {
      minHeight: 32,
      paddingHorizontal: 12,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      borderRadius: 8,
      backgroundColor: theme.c_F8F9FB_26282C,
    },
    text: { fontSize: 13, fontWeight: '500', color: theme.accent },
  });

interface Props<T> {
  items: readonly T[];
  value: T;
  titleOf: (item: T) => string;
  onChange: (item: T) => void;
  testID?: string;
}

/** Button that shows one of a few choices. A press changes to the next one. */
export function ListButton<T>({ items, value, titleOf, onChange, testID }: Props<T>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // With the items 1, 2, 3 and the value 3, (2 + 1) % 3 = 0 leads back to 1. `indexOf` compares by
  // identity, so objects must come from `items` itself; a value that isn't found gives (-1 + 1) =
  // 0, the first item. An empty list falls back to `value`.
  const next = items[(items.indexOf(value) + 1) % items.length] ?? value;
  return (
    <TouchableOpacity testID={testID} hitSlop={6} style={styles.button} onPress={() => onChange(next)}>
      <Text style={styles.text}>{titleOf(value)}</Text>
      <Icon name="swap" size={14} color={theme.accentSub} />
    </TouchableOpacity>
  );
}
