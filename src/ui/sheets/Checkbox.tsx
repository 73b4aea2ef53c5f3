import { Children, cloneElement, isValidElement, type ReactElement, type ReactNode } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Picture } from '../icons/Icon';
import { Text } from '../text/Text';

const SIZE = 21;
const LINE = 20;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    /** Keeps the box level with the first line of a long text. */
    withText: { alignItems: 'flex-start' },
    end: { flexDirection: 'row-reverse', justifyContent: 'space-between' },
    box: { height: LINE, justifyContent: 'center' },
    text: { flexShrink: 1, fontSize: 14, lineHeight: LINE, color: theme.accent },
    dim: { opacity: 0.5 },
    apart: { marginBottom: 12 },
  });

interface CheckboxProps {
  checked?: boolean;
  onChange?: (checked: boolean) => void;
  disabled?: boolean;
  text?: string;
  children?: ReactNode;
  childrenStyles?: StyleProp<ViewStyle>;
  iconAlign?: 'left' | 'right';
  iconStyle?: StyleProp<ImageStyle>;
  iconContainer?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Text for screen readers, when the visible text stands beside the box and not in it. */
  accessibilityLabel?: string;
  testID?: string;
  /** Name of the box within a `CheckboxGroup`. */
  value?: string | number;
}

/** A tick box with a text or a view beside it. A press anywhere in the row changes it. */
export function Checkbox({ checked = false, onChange, disabled = false, iconAlign = 'left', ...props }: CheckboxProps) {
  const styles = useStyle(createStyles);
  const hasText = props.text !== undefined;
  return (
    <TouchableOpacity
      accessibilityRole="checkbox"
      accessibilityLabel={props.accessibilityLabel}
      accessibilityState={{ checked, disabled }}
      disabled={disabled}
      hitSlop={12}
      testID={props.testID}
      style={[
        styles.row,
        hasText && styles.withText,
        iconAlign === 'right' && styles.end,
        disabled && styles.dim,
        props.style,
      ]}
      onPress={() => onChange?.(!checked)}
    >
      <View style={[styles.box, props.iconContainer]}>
        <Picture source={checked ? 'ic_selected' : 'ic_unselected'} size={SIZE} style={props.iconStyle} />
      </View>
      {hasText && <Text style={[styles.text, props.textStyle]}>{props.text}</Text>}
      {!hasText && props.children && <View style={props.childrenStyles}>{props.children}</View>}
    </TouchableOpacity>
  );
}

type Value = string | number;

interface CheckboxGroupProps {
  value?: readonly Value[];
  onChange: (value: Value[]) => void;
  style?: StyleProp<ViewStyle>;
  /** `Checkbox` elements, each with its `value`. */
  children: ReactNode;
}

const isBox = (child: ReactNode): child is ReactElement<CheckboxProps> => isValidElement(child);

/** A group of tick boxes. The user can tick any number of them. */
export function CheckboxGroup({ value, onChange, style, children }: CheckboxGroupProps) {
  const styles = useStyle(createStyles);
  const ticked = value ?? [];
  const toggle = (own: Value) =>
    onChange(ticked.includes(own) ? ticked.filter((other) => other !== own) : [...ticked, own]);
  return (
    <View style={style}>
      {Children.map(children, (child) => {
        const own = isBox(child) ? child.props.value : undefined;
        if (!isBox(child) || own === undefined) return child;
        return cloneElement(child, { checked: ticked.includes(own), style: styles.apart, onChange: () => toggle(own) });
      })}
    </View>
  );
}
