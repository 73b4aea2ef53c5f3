/*
 * Draws a radio choice and, with RadioGroup, ties several of them to one value. The group holds no
 * state: it compares each child's value with its own, injects checked and onChange into a copy of
 * the child, and reports presses through its own onChange. The parent then has to pass the new
 * value back for the mark to move. A Radio used alone gets checked and onChange directly from its
 * parent.
 */
import { Children, cloneElement, isValidElement, type ReactNode } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { type IconName, Picture } from '../icons/Icon';
import { Text } from '../text/Text';

/** Icons for [checked, unchecked], drawn in the theme's colours. */
const ICONS = {
  normal: ['ic_check_circle2', 'ic_uncheck'],
  circle: ['circle_selected2', 'ic_uncheck'],
} as const satisfies Record<string, readonly [IconName, IconName]>;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', minHeight: 24, gap: 10 },
    apart: { justifyContent: 'space-between' },
    text: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: theme.colorTextAccent },
    disabled: { opacity: 0.4 },
    spaced: { marginBottom: 12 },
  });

export interface RadioProps<V = unknown> {
  checked?: boolean;
  /**
   * Gets the opposite of checked, so a press on a choice already made reports false.
   */
  onChange?: (checked: boolean) => void;
  /** Value that the `RadioGroup` reports when this choice is made. */
  value?: V;
  /**
   * Takes precedence over children, even when it is an empty string.
   */
  text?: string;
  children?: ReactNode;
  textStyle?: StyleProp<TextStyle>;
  iconAlign?: 'left' | 'right';
  iconType?: keyof typeof ICONS;
  iconStyle?: StyleProp<ImageStyle>;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** One of several choices, of which the user makes one. */
export function Radio<V>(props: RadioProps<V>) {
  const { checked = false, onChange, text, children, textStyle, iconAlign = 'left', iconType = 'normal' } = props;
  const { iconStyle, disabled = false, style, testID } = props;
  const styles = useStyle(createStyles);
  const icon = <Picture source={ICONS[iconType][checked ? 0 : 1]} size={21} style={iconStyle} />;
  const isLeft = iconAlign === 'left';
  return (
    <TouchableOpacity
      testID={testID}
      accessibilityRole="radio"
      aria-checked={checked}
      disabled={disabled}
      hitSlop={{ top: 8, bottom: 8 }}
      style={[styles.row, !isLeft && styles.apart, disabled && styles.disabled, style]}
      onPress={() => onChange?.(!checked)}
    >
      {isLeft && icon}
      {text === undefined ? children : <Text style={[styles.text, textStyle]}>{text}</Text>}
      {!isLeft && icon}
    </TouchableOpacity>
  );
}

interface GroupProps<V> {
  value?: V;
  /** Called without a value when the user presses the choice that is already made. */
  onChange: (value?: V) => void;
  style?: StyleProp<ViewStyle>;
  /** `Radio` elements, each with its `value`. */
  children: ReactNode;
}

export function RadioGroup<V>({ value, onChange, style, children }: GroupProps<V>) {
  const styles = useStyle(createStyles);
  return (
    <View role="radiogroup" style={style}>
      {Children.map(children, (child) => {
        // Only direct children are reached: Children.map flattens arrays but doesn't look inside
        // fragments. Text and empty children are returned as they are.
        if (!isValidElement<RadioProps<V>>(child)) return child;
        const own = child.props.value;
        // Strict comparison, so objects match by reference. When the group has no value, a Radio
        // without one counts as checked too.
        const checked = own === value;
        const change = () => (checked ? onChange() : onChange(own));
        // The injected props replace the child's own checked, onChange and style, so a style set
        // on a Radio has no effect inside a group.
        return cloneElement(child, { checked, onChange: change, style: styles.spaced });
      })}
    </View>
  );
}
