/*
 * Draws a small text link with an arrow, for use inside a sheet. It gets the sheet's controls from
 * `useAppSheet` and leaves the way to the page to its caller.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';

/**
 * The arrow takes its colour from `text`, so a change here reaches both. It is turned into a
 * string there, so it has to be a plain colour string.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    link: { flexDirection: 'row', alignItems: 'center', gap: 2, marginTop: 12 },
    text: { fontSize: 12, color: theme.primary },
  });

/** Link in a sheet. A press closes the sheet and opens a page that tells more. */
export function SheetLink({ text, open }: { text: string; open: () => void }) {
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  return (
    <TouchableOpacity
      accessibilityRole="link"
      hitSlop={8}
      style={styles.link}
      onPress={() => {
        // The closing is asked for first, and `open` follows within the same press.
        sheet.dismissAll();
        open();
      }}
    >
      <Text style={styles.text}>{text}</Text>
      <Icon name="chevronRight" size={14} color={String(styles.text.color)} />
    </TouchableOpacity>
  );
}
