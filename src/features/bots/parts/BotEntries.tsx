/*
 * Draws the entries from `useBotEntries` in two sizes: a row of large buttons with text, and a row
 * of bare icons. Both take the same list in the same order and treat its first entry as the main
 * one, which gets the primary colour. Title, icon, test ID and press handler all come from the
 * entry, so what a button does is decided in the hook.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { useBotEntries } from '../hooks/useBotEntries';

/** Height of the entries with the space below them, in points. */
export const ENTRIES_HEIGHT = 78;

/**
 * A button is 78 - 12 = 66 points high and the row adds 12 points below it, which brings the row
 * to `ENTRIES_HEIGHT`. Change the padding and the subtraction together.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 10, paddingHorizontal: 12, paddingBottom: 12 },
    button: {
      flex: 1,
      height: ENTRIES_HEIGHT - 12,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 5,
      borderRadius: 12,
      backgroundColor: theme.card,
    },
    create: { backgroundColor: theme.primarySub },
    text: { fontSize: 13, fontWeight: '500', color: theme.accent },
    createText: { color: theme.primary },
    small: { flexDirection: 'row' },
    icon: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  });

/** Buttons above the list of bots, for all that users can do besides watching their bots. */
export function BotEntries() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // The order of the hook's list matters, as its first entry becomes the highlighted button. There
  // has to be at least one, since `button` reads `create.testID` without a check.
  const [create, ...others] = useBotEntries();
  const button = (entry: typeof create, isMain: boolean) => (
    <TouchableOpacity
      key={entry.testID}
      testID={entry.testID}
      accessibilityRole="button"
      style={[styles.button, isMain && styles.create]}
      onPress={entry.onPress}
    >
      <Icon name={entry.icon} size={22} color={isMain ? theme.primary : undefined} />
      <Text style={[styles.text, isMain && styles.createText]}>{entry.title}</Text>
    </TouchableOpacity>
  );
  return (
    <View style={styles.row}>
      {button(create, true)}
      {others.map((entry) => button(entry, false))}
    </View>
  );
}

/** Small buttons in the title's row, once the large ones of `BotEntries` have scrolled away. */
export function SmallBotEntries() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // The icons have no text beside them, so the title goes into the accessibility label.
  return (
    <View style={styles.small}>
      {useBotEntries().map(({ testID, title, icon, onPress }, index) => (
        <TouchableOpacity key={testID} accessibilityLabel={title} style={styles.icon} onPress={onPress}>
          <Icon name={icon satisfies IconName} size={22} color={index === 0 ? theme.primary : undefined} />
        </TouchableOpacity>
      ))}
    </View>
  );
}
