/*
 * Lays out one line with a title on the left and an amount or other text on the right. Values
 * arrive as finished texts, so nothing is calculated or formatted here. The usual fee and the tag
 * are optional and independent of each other.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { TagView } from '@/ui/text/TagView';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { marginTop: 0, paddingVertical: 6 },
    title: { color: theme.accentSub },
    end: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    value: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    usual: { fontSize: 14, lineHeight: 20, textDecorationLine: 'line-through', color: theme.accentSub },
  });

interface Props {
  title: string;
  value: string;
  /** Fee without the current offer. */
  originalFee?: string;
  /** Name of the offer that lowers the fee. */
  tag?: string;
}

/** Line of a withdrawal's summary, such as its fee. */
export function WithdrawSummaryRow({ title, value, originalFee, tag }: Props) {
  const styles = useStyle(createStyles);
  // Passed as an element instead of a string, so that the value, the struck-out usual fee and the
  // offer's tag can stand side by side, in that order.
  const end = (
    <View style={styles.end}>
      <Text style={styles.value}>{value}</Text>
      {originalFee && <Text style={styles.usual}>{originalFee}</Text>}
      {tag && <TagView tag={{ title: tag }} />}
    </View>
  );
  return <LeftRightTextRow leftText={title} rightText={end} leftTextStyle={styles.title} style={styles.row} />;
}
