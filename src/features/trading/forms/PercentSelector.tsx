/*
 * Draws a row of four equal buttons and reports the pressed share to its owner. It keeps no
 * selection, so pressing the same button again reports the share again.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { keepFocus } from '@/ui/inputs/keepFocus';
import { Text } from '@/ui/text/Text';
import { tradingIds } from '../testIds';

/**
 * Whole percents serve as label, key and test id; the division happens on the press, so 25 is
 * reported as 0.25.
 */
const PERCENTS = [25, 50, 75, 100] as const;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 8 },
    chip: {
      flex: 1,
      height: 30,
      borderRadius: 8,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.divider,
    },
    text: { fontSize: 12, fontWeight: '500', color: theme.accent },
  });

/** Buttons for a share of the balance. `onSelect` gets the share as a fraction, from 0 to 1. */
export function PercentSelector({ onSelect }: { onSelect: (share: number) => void }) {
  const styles = useStyle(createStyles);
  // The chips are 30 high, and 7 more above and below make 44 that react to touch. The keepFocus
  // props are spread before the others, so a prop written after them wins if both set it.
  return (
    <View style={styles.row}>
      {PERCENTS.map((percent) => (
        <TouchableOpacity
          key={percent}
          {...keepFocus}
          testID={tradingIds.share(percent)}
          hitSlop={{ top: 7, bottom: 7 }}
          style={styles.chip}
          onPress={() => onSelect(percent / 100)}
        >
          <Text style={styles.text}>{percent}%</Text>
        </TouchableOpacity>
      ))}
    </View>
  );
}
