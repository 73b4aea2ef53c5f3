import { useEffect, useRef } from 'react';
import { Animated, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { moveTime, useNativeDriver } from '../motion';
import { ownSize } from '../text/ownSize';
import { Text } from '../text/Text';

const MOVE_TIME = 200;
const SIZE_INSIDE = 13;
const SIZE_RAISED = 12;

const styles = StyleSheet.create({
  label: { position: 'absolute', top: 0, maxWidth: '94%', pointerEvents: 'none' },
  left: { transformOrigin: 'left center' },
  right: { transformOrigin: 'right center' },
  text: { paddingHorizontal: 4, fontSize: SIZE_INSIDE, lineHeight: 17, ...ownSize },
  /** Hides only the border behind the label: the field and the page can have different backgrounds. */
  gap: { position: 'absolute', top: 7, left: 0, right: 0, height: 3 },
});

interface Props {
  label: string;
  isRaised: boolean;
  /** Distance from the top of the box to the label, while the field is empty. */
  insideTop: number;
  side?: 'left' | 'right';
  /** Distance of the label from the `side` of the box. */
  inset?: number;
  /** Colours of the label, and the background that hides the border behind it. */
  style?: StyleProp<TextStyle>;
}

/** A label that lies in an empty field, and moves up onto its border to make room for a text. */
export function FloatingLabel({ label, isRaised, insideTop, side = 'left', inset = 10, style }: Props) {
  const raised = useRef(new Animated.Value(isRaised ? 1 : 0)).current;
  useEffect(() => {
    const duration = moveTime(MOVE_TIME);
    const move = Animated.timing(raised, { toValue: isRaised ? 1 : 0, duration, useNativeDriver });
    move.start();
    return () => move.stop();
  }, [isRaised, raised]);
  const transform = [
    { translateY: raised.interpolate({ inputRange: [0, 1], outputRange: [insideTop, -8] }) },
    { scale: raised.interpolate({ inputRange: [0, 1], outputRange: [1, SIZE_RAISED / SIZE_INSIDE] }) },
  ];
  const { backgroundColor, ...look } = StyleSheet.flatten(style) ?? {};
  // Hidden from screen readers, since the field itself has the same name.
  return (
    <Animated.View aria-hidden style={[styles.label, styles[side], { [side]: inset, transform }]}>
      <Animated.View style={[styles.gap, { backgroundColor, opacity: raised }]} />
      <Text numberOfLines={1} style={[styles.text, look]}>
        {label}
      </Text>
    </Animated.View>
  );
}
