/*
 * Lays out a card with a title and an explanation, and beside them whatever control the caller
 * passes as `end`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

/**
 * `flex: 1` on the texts gives them the width that `end` leaves, so a long explanation wraps
 * instead of pushing the control out of the card.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 16,
      padding: 16,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    texts: { flex: 1 },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    text: { marginTop: 4, fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/** Row for a setting, with a sentence on what it does. */
export function ExplainedRow({ title, text, end }: { title: string; text: string; end: ReactNode }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.card}>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.text}>{text}</Text>
      </View>
      {end}
    </View>
  );
}
