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

/** The browser doesn't know `hitSlop`: a clear area behind the content takes the touches around it. */
function Reach({ slop }: { slop: number | Insets }) {
  const { top, bottom, left, right } =
    typeof slop === 'number' ? { top: slop, bottom: slop, left: slop, right: slop } : slop;
  const out = (distance = 0) => -distance;
  return <View style={[styles.reach, { top: out(top), bottom: out(bottom), left: out(left), right: out(right) }]} />;
}

const isInBrowser = Platform.OS === 'web';

/** The browser knows the states of a button by these names only. */
const ariaOf = ({ disabled, checked, busy, expanded }: AccessibilityState) => ({
  'aria-disabled': disabled,
  'aria-checked': checked,
  'aria-busy': busy,
  'aria-expanded': expanded,
});

/** Tabs and options are selected; of a button browsers say that it is pressed. */
const chosen = (isChosen: boolean | undefined, role: string): object =>
  isInBrowser && role === 'button' ? { 'aria-pressed': isChosen } : { 'aria-selected': isChosen };

const ignore = () => {};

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
  // The browser takes the focus from what is disabled. Who works a button by keys shall find it again after the wait.
  const isWaiting = isInBrowser && props.disabled === true && accessibilityState.busy === true;
  const button = useRef<ViewInstance>(null);
  useImperativeHandle(ref, () => button.current as ViewInstance);
  const isMarked = useRef(false);
  useLayoutEffect(() => {
    if (isWaiting === isMarked.current) return;
    isMarked.current = isWaiting;
    // After the wait it can be disabled for another reason.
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
