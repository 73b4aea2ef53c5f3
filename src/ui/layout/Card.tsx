/*
 * Draws a rounded box in the theme's card colour around its children. The box's gap separates the
 * title and the children, so they need no margins for that.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, gap: 12, borderRadius: 16, backgroundColor: theme.card },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
  });

interface Props {
  /**
   * Only undefined leaves the title out; an empty string still adds its element.
   */
  title?: string;
  testID?: string;
  children: ReactNode;
}

/** A section of a page, with an optional title. */
export function Card({ title, testID, children }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View testID={testID} style={styles.card}>
      {title !== undefined && <Text style={styles.title}>{title}</Text>}
      {children}
    </View>
  );
}
