/*
 * Lays out the parameters of a bot: a scrolling page that keeps its children 12 apart, and rounded
 * cards in the theme's card color that group rows on it. Both only place the children they are
 * given.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { arbitrageDetailIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { padding: 12, gap: 12 },
    card: { paddingHorizontal: 16, paddingVertical: 6, borderRadius: 16, backgroundColor: theme.card },
  });

export function ParameterPage({ children }: { children: ReactNode }) {
  const styles = useStyle(createStyles);
  return (
    <ScrollView testID={arbitrageDetailIds.parameters} contentContainerStyle={styles.page}>
      {children}
    </ScrollView>
  );
}

export function ParameterCard({ children }: { children: ReactNode }) {
  const styles = useStyle(createStyles);
  return <View style={styles.card}>{children}</View>;
}
