import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Picture } from '../icons/Icon';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center' },
    title: { flexShrink: 1, marginLeft: 8, fontSize: 14, lineHeight: 20, color: theme.c_000000_FFFFFF },
  });

interface Props {
  title: string;
  checkState: boolean;
  onCheck: (checked: boolean) => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  imageStyle?: StyleProp<ImageStyle>;
}

/** A small tick with its sentence, as under hints. */
export function CheckBoxItem({ title, checkState, onCheck, style, textStyle, imageStyle }: Props) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity
      accessibilityRole="checkbox"
      aria-checked={checkState}
      hitSlop={10}
      style={[styles.row, style]}
      onPress={() => onCheck(!checkState)}
    >
      <Picture source={checkState ? 'ic_selected' : 'ic_unselected'} size={15} style={imageStyle} />
      <Text style={[styles.title, textStyle]}>{title}</Text>
    </TouchableOpacity>
  );
}
