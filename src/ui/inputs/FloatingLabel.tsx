import { useEffect, useRef } from 'react';
import { Animated, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useNativeDriver } from '../motion';

const MOVE_TIME = 200;
const SIZE_INSIDE = 13;
const SIZE_RAISED = 12;

const styles = StyleSheet.create({
  label: {
    position: 'absolute',
    top: 0,
    paddingHorizontal: 4,
    fontFamily: 'Roboto',
    fontSize: SIZE_INSIDE,
    lineHeight: 17,
    pointerEvents: 'none',
  },
  left: { left: 10, transformOrigin: 'left center' },
  right: { right: 10, transformOrigin: 'right center' },
});

interface Props {
  label: string;
  isRaised: boolean;
  /** How far below the box's top the label lies while the field is empty. */
  insideTop: number;
  side?: 'left' | 'right';
  /** Colours, and the background that cuts the border. */
  style?: StyleProp<TextStyle>;
}

/** The label that lies in an empty field and moves up onto its border to make room for the text. */
export function FloatingLabel({ label, isRaised, insideTop, side = 'left', style }: Props) {
  const raised = useRef(new Animated.Value(isRaised ? 1 : 0)).current;
  useEffect(() => {
    const move = Animated.timing(raised, { toValue: isRaised ? 1 : 0, duration: MOVE_TIME, useNativeDriver });
    move.start();
    return () => move.stop();
  }, [isRaised, raised]);
  const transform = [
    { translateY: raised.interpolate({ inputRange: [0, 1], outputRange: [insideTop, -8] }) },
    { scale: raised.interpolate({ inputRange: [0, 1], outputRange: [1, SIZE_RAISED / SIZE_INSIDE] }) },
  ];
  // The field itself carries the name for screen readers.
  return (
    <Animated.Text
      allowFontScaling={false}
      numberOfLines={1}
      aria-hidden
      style={[styles.label, styles[side], style, { transform }]}
    >
      {label}
    </Animated.Text>
  );
}
