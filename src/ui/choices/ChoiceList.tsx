/*
 * Lists options as framed rows and leaves the selection to the parent, which answers isChosen for
 * each key and updates it after onPress. isMany only swaps the row component and the role of the
 * group; it doesn't enforce how many keys are chosen.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Checkbox } from '../sheets/Checkbox';
import { Radio } from './Radio';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { gap: 10 },
    row: {
      minHeight: 52,
      paddingHorizontal: 15,
      paddingVertical: 8,
      alignItems: 'center',
      borderRadius: 12,
      borderWidth: 1,
      borderColor: theme.secondarySub,
    },
    chosen: { borderColor: theme.zorvik },
  });

interface Props<Key extends string> {
  options: readonly { key: Key; text: string; testID: string }[];
  isChosen: (key: Key) => boolean;
  /** Whether several options can be chosen at once. */
  isMany?: boolean;
  /**
   * Gets the key alone, not the new state, so with isMany the parent must work out whether the
   * press adds or removes the key.
   */
  onPress: (key: Key) => void;
}

/** Options in frames, one below the other. */
export function ChoiceList<Key extends string>({ options, isChosen, isMany = false, onPress }: Props<Key>) {
  const styles = useStyle(createStyles);
  const Choice = isMany ? Checkbox : Radio;
  return (
    <View role={isMany ? 'group' : 'radiogroup'} style={styles.list}>
      {options.map(({ key, ...look }) => (
        <Choice
          key={key}
          {...look}
          checked={isChosen(key)}
          iconAlign="right"
          style={[styles.row, isChosen(key) && styles.chosen]}
          onChange={() => onPress(key)}
        />
      ))}
    </View>
  );
}
