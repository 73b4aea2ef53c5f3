/*
 * Gives the parts of a bot's page a common card, with the same margins and colours, around
 * whatever children they pass in.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    section: { marginHorizontal: 12, marginBottom: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    title: { marginBottom: 8, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
  });

interface Props {
  /**
   * Left out by the performance section, whose card starts directly with its children.
   */
  title?: string;
  /**
   * Set on the outer view, so a test that finds it can check the text of the whole card.
   */
  testID?: string;
  children: ReactNode;
}

/** Card with a title, on the page of a bot. */
export function Section({ title, testID, children }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View testID={testID} style={styles.section}>
      {title && <Text style={styles.title}>{title}</Text>}
      {children}
    </View>
  );
}
