import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { GainTone } from '@/lib/common/figures';
import { useToneColor } from '../numbers/useGainColor';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    texts: { flexShrink: 1, gap: 2 },
    right: { flexShrink: 1, alignItems: 'flex-end', gap: 2 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'right', color: theme.accent },
  });

interface Props {
  title: string;
  /** Text that says when the event was, or will be. */
  text: string;
  value?: string;
  /** Colour of the value. Without a `tone` the value looks like plain text. */
  tone?: GainTone;
  /** Text below the value, such as a fee or a state. */
  note?: string;
  /** Buttons that replace the value. */
  children?: ReactNode;
  testID?: string;
}

/** Row for an event with coins, in the past or expected. */
export function EventRow({ title, text, value, tone, note, children, testID }: Props) {
  const styles = useStyle(createStyles);
  const colorOf = useToneColor();
  return (
    <View testID={testID} style={styles.row}>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.text}>{text}</Text>
      </View>
      {children ?? (
        <View style={styles.right}>
          {value !== undefined && <Text style={[styles.value, tone && { color: colorOf(tone) }]}>{value}</Text>}
          {note !== undefined && <Text style={styles.text}>{note}</Text>}
        </View>
      )}
    </View>
  );
}
