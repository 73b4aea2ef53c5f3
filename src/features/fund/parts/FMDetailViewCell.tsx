/*
 * Draws one row with a title and a time on the left and, on the right, an optional value above an
 * optional note. It formats nothing itself, so callers pass finished texts.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { GainTone } from '@/lib/common/figures';
import { useToneColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';

/**
 * Both columns may shrink, so a long title or value wraps instead of pushing the other column out
 * of the row.
 */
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
  timeDesc: string;
  /**
   * Only undefined leaves the value out; an empty string still takes up a line.
   */
  tradeValue?: string;
  /** Of the value; plain without it. */
  tone?: GainTone;
  /** Under the value: a fee, or how it stands. */
  note?: string;
  testID: string;
}

/** Something that happened with a coin in the fund, or is expected. */
export function FMDetailViewCell({ title, timeDesc, tradeValue, tone, note, testID }: Props) {
  const styles = useStyle(createStyles);
  // The colour of a tone comes last in the style list and so replaces the accent colour of the
  // value.
  const colorOf = useToneColor();
  return (
    <View testID={testID} style={styles.row}>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.text}>{timeDesc}</Text>
      </View>
      <View style={styles.right}>
        {tradeValue !== undefined && <Text style={[styles.value, tone && { color: colorOf(tone) }]}>{tradeValue}</Text>}
        {note !== undefined && <Text style={styles.text}>{note}</Text>}
      </View>
    </View>
  );
}
