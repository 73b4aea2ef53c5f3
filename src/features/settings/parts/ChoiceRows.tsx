/*
 * Renders radio rows without keeping the choice itself: a press reports the key through
 * `onChoose`, and the tick moves once the parent passes a new `chosen`. While that is undefined,
 * no row is ticked.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { settingsIds } from '../testIds';

/**
 * With a title of one line, a row's content and padding take 42 points with the tick (22 and twice
 * 10) and 41 without, so `minHeight` keeps both at 60.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 60, paddingHorizontal: 18, paddingVertical: 10, flexDirection: 'row', alignItems: 'center' },
    text: { flex: 1, marginRight: 12, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
  });

interface Props<Key extends string> {
  items: readonly { key: Key; title: string }[];
  /** Key of the current choice; undefined until it is known. */
  chosen: Key | undefined;
  /**
   * Called for a press on the current choice too.
   */
  onChoose: (key: Key) => void;
}

/** List from which the user chooses one item. A tick marks the current one. */
export function ChoiceRows<Key extends string>({ items, chosen, onChoose }: Props<Key>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View role="radiogroup">
      {items.map(({ key, title }) => (
        <TouchableOpacity
          key={key}
          accessibilityRole="radio"
          aria-checked={key === chosen}
          testID={settingsIds.choice(key)}
          style={styles.row}
          onPress={() => onChoose(key)}
        >
          <Text style={styles.text}>{title}</Text>
          {key === chosen && <Icon name="check" size={22} color={theme.primary} />}
        </TouchableOpacity>
      ))}
    </View>
  );
}
