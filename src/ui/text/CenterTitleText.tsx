import { StyleSheet } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from './Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: {
      fontSize: 20,
      lineHeight: 28,
      fontWeight: AppConstants.bold,
      textAlign: 'center',
      color: theme.colorTextAccent,
    },
  });

/** The title of a page that begins with it. */
export function CenterTitleText({ text }: { text: string }) {
  const styles = useStyle(createStyles);
  return (
    <Text accessibilityRole="header" style={styles.title}>
      {text}
    </Text>
  );
}
