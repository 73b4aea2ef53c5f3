/*
 * Draws options as radio rows, each with a divider below and a check mark if it is chosen. The
 * list has no state of its own: a press only calls onChoose, and the mark moves when the parent
 * renders again with an isChosen that gives a different answer.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { Text } from '@/ui/text/Text';
import { securityIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 60, paddingHorizontal: 18, flexDirection: 'row', alignItems: 'center', gap: 12 },
    text: { flex: 1, fontSize: 15, lineHeight: 21, color: theme.accent },
  });

/**
 * An option can be of any type, since only the functions passed in look inside it.
 */
interface Props<Option> {
  options: readonly Option[];
  textOf: (option: Option) => string;
  isChosen: (option: Option) => boolean;
  onChoose: (option: Option) => void;
}

/** The possible answers to one question. */
export function OptionList<Option>({ options, textOf, isChosen, onChoose }: Props<Option>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // The rows are returned as a bare array, so the parent's container lays them out.
  return options.map((option) => {
    // Also serves as the React key, so two options of one list must not have the same text.
    const text = textOf(option);
    const checked = isChosen(option);
    return (
      <View key={text}>
        <TouchableOpacity
          testID={securityIds.option}
          accessibilityRole="radio"
          accessibilityState={{ checked }}
          style={styles.row}
          onPress={() => onChoose(option)}
        >
          <Text style={styles.text}>{text}</Text>
          {checked && <Icon name="check" size={20} color={theme.zorvik} />}
        </TouchableOpacity>
        <HairLineDivider />
      </View>
    );
  });
}
