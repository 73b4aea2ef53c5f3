import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from './Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { gap: 6, padding: 14, borderRadius: 12, backgroundColor: theme.c_F8F9FB_1B1C1F },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
    warning: { color: theme.errorText },
  });

interface Props {
  /** The notes. Entries without a text are left out. */
  lines: readonly (string | false | undefined)[];
  isWarning?: boolean;
  testID?: string;
}

/** Box with notes that the user should read before they go on. */
export function Notes({ lines, isWarning = false, testID }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View testID={testID} style={styles.box}>
      {lines.map(
        (line) =>
          line && (
            <Text key={line} style={[styles.text, isWarning && styles.warning]}>
              {line}
            </Text>
          ),
      )}
    </View>
  );
}
