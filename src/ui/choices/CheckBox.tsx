import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Picture } from '../icons/Icon';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'flex-start', paddingHorizontal: 15 },
    /** Level with the first line. */
    beside: { marginTop: 2 },
    label: { flexShrink: 1, marginLeft: 6, fontSize: 14, lineHeight: 20, color: theme.c_292C33_FFFFFF },
  });

interface Props {
  checked: boolean;
  onPress: (checked: boolean) => void;
  label?: string;
  /** For screen readers, where the words stand beside the box and not in it. */
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
}

/** A square to tick, with or without its sentence. */
export function CheckBox({ checked, onPress, label, style, imageStyle, textStyle, ...props }: Props) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity
      accessibilityRole="checkbox"
      aria-checked={checked}
      hitSlop={12}
      {...props}
      style={[label !== undefined && styles.row, style]}
      onPress={() => onPress(!checked)}
    >
      <View style={label !== undefined && styles.beside}>
        <Picture source={checked ? 'ic_selected' : 'ic_unselected'} size={16} style={imageStyle} />
      </View>
      {label !== undefined && <Text style={[styles.label, textStyle]}>{label}</Text>}
    </TouchableOpacity>
  );
}
