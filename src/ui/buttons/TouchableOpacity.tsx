import type { Ref } from 'react';
import {
  type AccessibilityState,
  type Insets,
  Platform,
  TouchableOpacity as RuntimeTouchable,
  type StyleProp,
  StyleSheet,
  type TouchableOpacityProps,
  View,
  type ViewInstance,
  type ViewStyle,
} from 'react-native';
import { holdKeys, pressKeys } from './pressKeys';
import { useSingleTap } from './useSingleTap';

const styles = StyleSheet.create({
  inner: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  reach: { position: 'absolute' },
});

/** The browser doesn't know `hitSlop`: a clear area behind the content takes the touches around it. */
function Reach({ slop }: { slop: number | Insets }) {
  const { top, bottom, left, right } =
    typeof slop === 'number' ? { top: slop, bottom: slop, left: slop, right: slop } : slop;
  const out = (distance = 0) => -distance;
  return <View style={[styles.reach, { top: out(top), bottom: out(bottom), left: out(left), right: out(right) }]} />;
}

/** The browser knows the states of a button by these names only. */
const ariaOf = ({ disabled, selected, checked, busy, expanded }: AccessibilityState) => ({
  'aria-disabled': disabled,
  'aria-selected': selected,
  'aria-checked': checked,
  'aria-busy': busy,
  'aria-expanded': expanded,
});

interface Props extends Omit<TouchableOpacityProps, 'style'> {
  ref?: Ref<ViewInstance>;
  style?: StyleProp<ViewStyle>;
  /** Lays the children out as a centred row, as high as `style` says, with this style. */
  touchViewStyle?: StyleProp<ViewStyle>;
}

/**
 * What can be pressed: it fades while it is held, and reads as a button. Without anything to do it is no button: the
 * browser gives the presses on a disabled one to nobody, not even to the card around it.
 */
export function TouchableOpacity({ touchViewStyle, children, style, hitSlop, accessibilityState, ...props }: Props) {
  const height = StyleSheet.flatten(style)?.height;
  const onPress = useSingleTap(props.onPress, props.testID);
  const content = touchViewStyle ? (
    <View style={[styles.inner, { height }, touchViewStyle]}>{children}</View>
  ) : (
    children
  );
  if (!props.onPress && !props.onLongPress && !props.disabled) {
    return (
      <View accessible {...props} style={style}>
        {content}
      </View>
    );
  }
  return (
    <RuntimeTouchable
      accessibilityRole="button"
      activeOpacity={0.5}
      hitSlop={hitSlop}
      {...(props.onLongPress ? holdKeys(props.onLongPress) : pressKeys)}
      {...(accessibilityState && ariaOf(accessibilityState))}
      {...props}
      onPress={onPress}
      style={style}
    >
      {Platform.OS === 'web' && hitSlop ? <Reach slop={hitSlop} /> : null}
      {content}
    </RuntimeTouchable>
  );
}
