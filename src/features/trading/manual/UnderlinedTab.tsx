/*
 * Draws one tab of a row; which tab is selected is up to the parent, as the tab keeps no state of
 * its own.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';

/**
 * The mark is positioned absolutely within the fixed height, so the text doesn't move up or down
 * when the mark appears.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tab: { height: 40, justifyContent: 'center' },
    text: { fontSize: 15, fontWeight: '500', color: theme.accentSub },
    selected: { fontWeight: '700' },
    mark: { position: 'absolute', left: 0, bottom: 2, width: 20, height: 3, borderRadius: 2 },
  });

/**
 * `color` is used for the text and the mark of a selected tab only; the others take their color
 * from the theme.
 */
interface Props {
  text: string;
  isSelected: boolean;
  color: string;
  onPress: () => void;
  testID?: string;
}

/** A tab that consists of its text and a short line under it. */
export function UnderlinedTab({ text, isSelected, color, onPress, testID }: Props) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity
      testID={testID}
      accessibilityRole="tab"
      aria-selected={isSelected}
      style={styles.tab}
      onPress={onPress}
    >
      <Text numberOfLines={1} style={[styles.text, isSelected && [styles.selected, { color }]]}>
        {text}
      </Text>
      {isSelected && <View style={[styles.mark, { backgroundColor: color }]} />}
    </TouchableOpacity>
  );
}
