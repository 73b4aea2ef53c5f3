import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { Checkbox } from '../sheets/Checkbox';

const styles = StyleSheet.create({ row: { paddingHorizontal: 15 }, box: { width: 16 } });

interface Props {
  checked: boolean;
  onPress: (checked: boolean) => void;
  label?: string;
  /** Text for screen readers, when the visible text stands beside the box and not in it. */
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
}

/** A small tick box, with or without a text. */
export const CheckBox = ({ onPress, label, style, imageStyle, ...props }: Props) => (
  <Checkbox
    {...props}
    text={label}
    style={[label !== undefined && styles.row, style]}
    iconStyle={[styles.box, imageStyle]}
    onChange={onPress}
  />
);
