/*
 * Draws a pill with the leverage and a down arrow, and hands a press on to its owner. It keeps no
 * state: the value shown and the disabled look both come from the props.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    chip: {
      alignSelf: 'flex-start',
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      height: 32,
      paddingHorizontal: 12,
      borderRadius: 16,
      backgroundColor: theme.divider,
    },
    text: { fontSize: 13, fontWeight: '700' },
  });

interface Props {
  /**
   * Comes without its unit, since the chip appends the "x": 5 shows as "5x".
   */
  leverageValue: number | string;
  disabled?: boolean;
  onPress: () => void;
}

/** The chosen leverage; a press opens the choice. */
export function LeverageSelectChip({ leverageValue, disabled = false, onPress }: Props) {
  const theme = useTheme();
  const styles = useStyle(createStyles);
  // Text and arrow share this colour, so they dim together when disabled.
  const color = disabled ? theme.secondary : theme.accent;
  // The hit slop adds 6 above and 6 below the height of 32, so 44 points react to a finger.
  return (
    <TouchableOpacity
      accessibilityState={{ disabled }}
      disabled={disabled}
      hitSlop={{ top: 6, bottom: 6 }}
      style={styles.chip}
      onPress={onPress}
    >
      <Text style={[styles.text, { color }]}>{`${leverageValue}x`}</Text>
      <Icon name="chevronDown" size={12} color={color} />
    </TouchableOpacity>
  );
}
