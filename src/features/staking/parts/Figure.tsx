/*
 * Draws one value below its name, in a column that shares its row. With flex 1 and no minimum
 * width, columns side by side split the space evenly whatever the length of their texts, and a
 * long value wraps.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    figure: { flex: 1, minWidth: 0 },
    name: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { marginTop: 2, fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
  });

interface Props {
  name: string;
  value: string;
  /**
   * Goes to the text of the value, not to the box around it, so that a test can read the value
   * directly.
   */
  testID?: string;
}

/** A figure below its name. Several of them stand side by side. */
export function Figure({ name, value, testID }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.figure}>
      <Text style={styles.name}>{name}</Text>
      <Text testID={testID} style={styles.value}>
        {value}
      </Text>
    </View>
  );
}
