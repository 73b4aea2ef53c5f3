/*
 * Gives the overview cards their common frame: a themed, rounded box with an optional header row
 * above whatever content the caller passes in.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginTop: 12, marginHorizontal: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    title: { flexShrink: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
  });

/** Height of a card's content while it loads. */
export const CARD_PLACE = 144;

interface CardProps {
  /**
   * Without a title the whole header is skipped, and end with it, so end needs a title to be seen.
   * An empty string still counts as a title.
   */
  title?: string;
  /** Shown beside the title. */
  end?: ReactNode;
  testID?: string;
  children: ReactNode;
}

export function OverviewCard({ title, end, testID, children }: CardProps) {
  const styles = useStyle(createStyles);
  return (
    <View testID={testID} style={styles.card}>
      {title !== undefined && (
        <View style={styles.head}>
          <Text style={styles.title}>{title}</Text>
          {end}
        </View>
      )}
      {children}
    </View>
  );
}
