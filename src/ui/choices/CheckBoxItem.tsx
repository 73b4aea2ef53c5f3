/*
 * Maps the props of a titled tick box onto Checkbox, passing style and textStyle through unchanged
 * and keeping no state of its own.
 */
import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { Checkbox } from '../sheets/Checkbox';

/**
 * The caller's imageStyle comes after this width and can replace it.
 */
const styles = StyleSheet.create({ box: { width: 15 } });

interface Props {
  title: string;
  checkState: boolean;
  onCheck: (checked: boolean) => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  imageStyle?: StyleProp<ImageStyle>;
}

/** A small tick box with a text, as below a hint. */
export const CheckBoxItem = ({ title, checkState, onCheck, imageStyle, ...look }: Props) => (
  <Checkbox {...look} text={title} checked={checkState} iconStyle={[styles.box, imageStyle]} onChange={onCheck} />
);
