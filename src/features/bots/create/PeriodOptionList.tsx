/*
 * Draws periods as radio buttons in a wrapping grid. It holds no selection: the chosen seconds
 * come in as value, and a press reports an option's seconds for the parent to pass back.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { createBotIds } from './testIds';

/**
 * Each place is a quarter wide with a padding of 3, which leaves 6 between neighbours. The list's
 * margin of -3 cancels the outer padding, so the options line up with the content around them.
 * Five options make a row of four and one below.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { flexDirection: 'row', flexWrap: 'wrap', margin: -3 },
    place: { width: '25%', padding: 3 },
    option: {
      height: 40,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: 12,
      borderColor: theme.secondarySub,
    },
    chosen: { borderColor: theme.primary, backgroundColor: theme.primarySub },
    text: { fontSize: 13, color: theme.accentSub },
    chosenText: { fontWeight: '700', color: theme.primary },
  });

interface Props {
  /** Name of the choice, for screen readers. */
  label: string;
  /** The choices; `value` is in seconds. */
  options: readonly { value: number; label: string }[];
  /**
   * Compared with ===, so a number that matches no option leaves them all unchecked.
   */
  value: number;
  /**
   * Called on a press of the chosen option too, so it doesn't imply a change.
   */
  onChange: (seconds: number) => void;
}

/** Choice of how often a bot trades, with four options to a row. */
export function PeriodOptionList({ label: title, options, value: chosen, onChange }: Props) {
  const styles = useStyle(createStyles);
  // Option values serve as keys and test IDs, so they must differ within a list.
  return (
    <View role="radiogroup" aria-label={title} style={styles.list}>
      {options.map(({ value, label }) => (
        <View key={value} style={styles.place}>
          <TouchableOpacity
            testID={createBotIds.period(value)}
            accessibilityRole="radio"
            aria-checked={value === chosen}
            style={[styles.option, value === chosen && styles.chosen]}
            onPress={() => onChange(value)}
          >
            <Text numberOfLines={1} style={[styles.text, value === chosen && styles.chosenText]}>
              {label}
            </Text>
          </TouchableOpacity>
        </View>
      ))}
    </View>
  );
}
