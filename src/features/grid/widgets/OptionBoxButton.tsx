/*
 * Draws a bordered box with a text, in the primary colour while it is active. It keeps no state
 * and a press only calls the owner, who has to pass the new `active` back for the look to change.
 */
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';

/**
 * The active styles change colours only. The border is 1 wide in both states, so choosing an
 * option doesn't shift its neighbours.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: {
      height: 40,
      paddingHorizontal: 12,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: 5,
      borderColor: theme.secondarySub,
      backgroundColor: theme.card,
    },
    activeBox: { borderColor: theme.primary },
    text: { fontSize: 12, fontWeight: '700', color: theme.accentSub },
    activeText: { color: theme.primary },
  });

interface Props {
  text: string;
  active: boolean;
  onPress: () => void;
  /**
   * Applied after the active style, so a border colour given here also hides the active one.
   */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** One of a few options that stand side by side. */
export function OptionBoxButton({ text, active, onPress, style, textStyle }: Props) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity
      accessibilityState={{ selected: active }}
      style={[styles.box, active && styles.activeBox, style]}
      onPress={onPress}
    >
      <Text style={[styles.text, active && styles.activeText, textStyle]}>{text}</Text>
    </TouchableOpacity>
  );
}
