/*
 * Draws a place of a ranking as a number, one higher than the index. The first three stand on a
 * coloured disc, the others have no background and use the theme's colour.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

/** Colours of the first three places. */
const MEDALS = [
  { backgroundColor: '#FFC700', color: '#69440B' },
  { backgroundColor: '#BCC4E2', color: '#3F4F86' },
  { backgroundColor: '#FFAB6F', color: '#6F3C18' },
];

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    place: { width: 22, height: 22, borderRadius: 11, alignItems: 'center', justifyContent: 'center' },
    number: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: theme.accentSub },
  });

/** Number of a place in a ranking. `index` counts from 0. */
export function Place({ index }: { index: number }) {
  const styles = useStyle(createStyles);
  // Undefined from index 3 on, so no medal style is added: index 2 shows "3" on the last medal,
  // index 3 a plain "4".
  const medal = MEDALS[index];
  return (
    <View style={[styles.place, medal && { backgroundColor: medal.backgroundColor }]}>
      <Text style={[styles.number, medal && { color: medal.color }]}>{index + 1}</Text>
    </View>
  );
}
