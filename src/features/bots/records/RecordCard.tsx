/*
 * Draws one past event of a bot as a card: the date on top, and below it a title on the left and a
 * value on the right, which share the width of one row. Both 0 and NaN are falsy, so an unknown
 * time gives the placeholder for figures and never reaches the date formatter.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginHorizontal: 12, marginTop: 10, padding: 14, borderRadius: 12, backgroundColor: theme.card },
    time: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    row: { marginTop: 6, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    text: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    value: { textAlign: 'right' },
  });

interface Props {
  testID?: string;
  /** Time of the record; 0 or NaN while it isn't known. */
  time: number;
  title: ReactNode;
  value: ReactNode;
  /** Colour of the texts; without it, the strongest text colour. */
  color?: string;
}

/** Something that once happened to a bot, with its date. */
export function RecordCard({ testID, time, title, value, color }: Props) {
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  // Undefined leaves title and value in the theme's `accent`. A given colour comes last in both
  // style arrays, so it wins over that one; the date keeps its own colour either way.
  const tone = color ? { color } : undefined;
  return (
    <View testID={testID} style={styles.card}>
      <Text style={styles.time}>{time ? dates.year_second(time) : UNKNOWN_FIGURE}</Text>
      <View style={styles.row}>
        <Text style={[styles.text, tone]}>{title}</Text>
        <Text style={[styles.text, styles.value, tone]}>{value}</Text>
      </View>
    </View>
  );
}
