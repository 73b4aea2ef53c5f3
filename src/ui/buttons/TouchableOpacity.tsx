import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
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
import { markWaiting } from '@/platform/waitingButton';
import { holdKeys, pressKeys } from './pressKeys';
import { useSingleTap } from './useSingleTap';

const styles = StyleSheet.create({
  inner: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  reach: { position: 'absolute' },
});

/** Takes touches around a button in a browser, which doesn't know `hitSlop`: a clear area behind the content. */
function Reach({ slop }: { slop: number | Insets }) {
  const { top, bottom, left, right } =
    typeof slop === 'number' ? { top: slop, bottom: slop, left: slop, right: slop } : slop;
  const out = (distance = 0) => -distance;
  return <View style={[styles.reach, { top: out(top), bottom: out(bottom), left: out(left), right: out(right) }]} />;
}

const isInBrowser = Platform.OS === 'web';

/** Names of a button's states in a browser. */
const ariaOf = ({ disabled, checked, busy, expanded }: AccessibilityState) => ({
  'aria-disabled': disabled,
  'aria-checked': checked,
  'aria-busy': busy,
  'aria-expanded': expanded,
});

/** The attribute that marks a choice. Tabs and options are "selected"; a button in a browser is "pressed". */
const chosen = (isChosen: boolean | undefined, role: string): object =>
  isInBrowser && role === 'button' ? { 'aria-pressed': isChosen } : { 'aria-selected': isChosen };

const ignore = () => {};

interface Props extends Omit<TouchableOpacityProps, 'style'> {
  ref?: Ref<ViewInstance>;
  style?: StyleProp<ViewStyle>;
  /** Style of a centred row around the children. Its height is the one in `style`. */
  touchViewStyle?: StyleProp<ViewStyle>;
}

/**
 * An area that can be pressed: it fades while it is held, and screen readers call it a button. Without `onPress`,
 * `onLongPress` or `disabled` it is a plain view: as a disabled button in a browser, it would keep presses from the
 * card around it.
 */
export function TouchableOpacity({
  ref,
  touchViewStyle,
  children,
  style,
  hitSlop,
  accessibilityState = {},
  'aria-selected': isSelected = accessibilityState.selected ?? undefined,
  ...props
}: Props) {
  const height = StyleSheet.flatten(style)?.height;
  const onPress = useSingleTap(props.onPress, props.testID);
  // A browser takes the focus away from a disabled button. So a busy button isn't disabled there: a user of the
  // keyboard finds the focus on it again after the wait.
  const isWaiting = isInBrowser && props.disabled === true && accessibilityState.busy === true;
  const button = useRef<ViewInstance>(null);
  useImperativeHandle(ref, () => button.current as ViewInstance);
  const isMarked = useRef(false);
  useLayoutEffect(() => {
    if (isWaiting === isMarked.current) return;
    isMarked.current = isWaiting;
    // The button can be disabled for another reason after the wait.
    markWaiting(button.current, props.disabled === true);
  });
  const content = touchViewStyle ? (
    <View style={[styles.inner, { height }, touchViewStyle]}>{children}</View>
  ) : (
    children
  );
  if (!props.onPress && !props.onLongPress && !props.disabled) {
    return (
      <View ref={button} accessible {...props} style={style}>
        {content}
      </View>
    );
  }
  return (
    <RuntimeTouchable
      ref={button}
      accessibilityRole="button"
      activeOpacity={0.5}
      hitSlop={hitSlop}
      {...(props.onLongPress ? holdKeys(props.onLongPress) : pressKeys)}
      {...ariaOf(accessibilityState)}
      {...chosen(isSelected, props.role ?? props.accessibilityRole ?? 'button')}
      {...props}
      {...(isWaiting && { disabled: false, 'aria-disabled': false })}
      onPress={isWaiting ? ignore : onPress}
      style={style}
    >
      {isInBrowser && hitSlop ? <Reach slop={hitSlop} /> : null}
      {content}
    </RuntimeTouchable>
  );
}
