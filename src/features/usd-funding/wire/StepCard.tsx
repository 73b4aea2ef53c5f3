/*
 * Draws numbered instructions: a rounded card that stacks its children, and a step with its number
 * in a badge beside the text. The two share a style sheet but don't know of each other, so the
 * caller puts steps into the card and hands out their numbers.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

/**
 * A radius of 12 on a 24 by 24 badge makes it a circle. The text's line height is 24 too, which
 * keeps its first line level with the badge when the text wraps.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { gap: 16, padding: 16, borderRadius: 16, backgroundColor: theme.c_F8F9FB_1B1C1F },
    step: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
    badge: {
      width: 24,
      height: 24,
      borderRadius: 12,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primary,
    },
    number: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: '#FFFFFF' },
    text: { flex: 1, fontSize: 14, lineHeight: 24, color: theme.accent },
  });

export function Step({ num, text }: { num: number; text: string }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.step}>
      <View style={styles.badge}>
        <Text style={styles.number}>{num}</Text>
      </View>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

/**
 * The caller's style comes last, so it wins over the card's own values.
 */
export const StepCard = ({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) => (
  <View style={[useStyle(createStyles).card, style]}>{children}</View>
);
