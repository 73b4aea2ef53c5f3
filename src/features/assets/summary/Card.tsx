import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { heldInRoom } from '@/ui/text/AutoFitText';
import { Text } from '@/ui/text/Text';

/** Points of the page's width around two facts, and between them. */
const AROUND = 72;
const SIZE = 15;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginHorizontal: 14, marginBottom: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    title: { marginBottom: 8, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    fact: { flex: 1 },
    label: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { fontSize: SIZE, lineHeight: 22, fontWeight: '700', color: theme.accent },
  });

export function Card({ title, children }: { title?: string; children: ReactNode }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.card}>
      {title !== undefined && <Text style={styles.title}>{title}</Text>}
      {children}
    </View>
  );
}

interface FactProps {
  label: string;
  value: string;
  /** Shows the value in the colour of a gain or a loss. */
  isGain?: boolean;
  testID?: string;
}

/** A figure under its label. */
export function Fact({ label, value, isGain, testID }: FactProps) {
  const styles = useStyle(createStyles);
  const color = useGainColor()(value);
  const room = (usePageWidth() - AROUND) / 2;
  const [number = ''] = value.split(' ');
  return (
    <View style={styles.fact}>
      <Text style={styles.label}>{label}</Text>
      <Text testID={testID} style={[styles.value, heldInRoom(number, room, SIZE), isGain && { color }]}>
        {value}
      </Text>
    </View>
  );
}
