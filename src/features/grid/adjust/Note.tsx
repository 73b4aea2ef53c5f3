/*
 * A rounded box around one string of secondary text, which takes the error colour when isWarning
 * is set. The test id sits on the text and not on the box, so a test that finds it can read the
 * message directly.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { marginTop: 14, padding: 12, borderRadius: 10, backgroundColor: theme.c_F8F9FB_1B1C1F },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
    warning: { color: theme.errorText },
  });

interface Props {
  children: string;
  isWarning?: boolean;
  testID?: string;
}

/** What people should know before they go on. */
export function Note({ children, isWarning = false, testID }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.box}>
      <Text testID={testID} style={[styles.text, isWarning && styles.warning]}>
        {children}
      </Text>
    </View>
  );
}
