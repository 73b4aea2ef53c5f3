/*
 * Lays out four cells of equal flex in a row, so that the columns of separate rows line up under
 * each other. The same component serves for the heading and for the levels.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 8 },
    cell: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    head: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    own: { fontWeight: '700', color: theme.primary },
    last: { textAlign: 'right' },
  });

interface Props {
  level: string;
  volume: string;
  spot: string;
  leverage: string;
  /** The row is that of the user's own level. */
  isOwn?: boolean;
  isHead?: boolean;
  testID?: string;
}

/** Row with the trading fees of a level. */
export function VipFeeRow({ level, volume, spot, leverage, isOwn, isHead, testID }: Props) {
  const styles = useStyle(createStyles);
  // Later styles win, and false entries are ignored. A row that is both head and own keeps the
  // small letters of the head but takes the bold weight and colour of the own one.
  const cell = [styles.cell, isHead && styles.head, isOwn && styles.own];
  return (
    <View testID={testID} style={styles.row}>
      <Text style={cell}>{level}</Text>
      <Text style={cell}>{volume}</Text>
      <Text style={cell}>{spot}</Text>
      <Text style={[cell, styles.last]}>{leverage}</Text>
    </View>
  );
}
