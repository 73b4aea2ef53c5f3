/*
 * Draws one radio choice: an optional icon, the text, an optional detail and a check mark if it is
 * chosen. The row keeps no state, and a press only calls the caller back.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { Text } from '../text/Text';

/**
 * `text` takes all the width that is left, which pushes the detail and the check mark to the right
 * edge.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 60, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, gap: 12 },
    text: { flex: 1, fontSize: 15, lineHeight: 21, color: theme.accent },
    detail: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.increase },
  });

interface Props {
  /**
   * Drawn as it is given. Without one the text moves to the left edge, since `gap` adds space only
   * between children that exist.
   */
  icon?: ReactNode;
  text: string;
  /** Text on the right that says what the choice brings. */
  detail?: string;
  /**
   * Nothing here unchecks the other rows, so the caller has to see to it that one choice at a time
   * is checked.
   */
  checked: boolean;
  testID?: string;
  onPress: () => void;
}

/** One of the choices on a page. */
export function PickRow({ icon, text, detail, checked, testID, onPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity
      testID={testID}
      accessibilityRole="radio"
      accessibilityState={{ checked }}
      style={styles.row}
      onPress={onPress}
    >
      {icon}
      <Text style={styles.text}>{text}</Text>
      {detail && <Text style={styles.detail}>{detail}</Text>}
      {checked && <Icon name="check" size={20} color={theme.zorvik} />}
    </TouchableOpacity>
  );
}
