import { useImperativeHandle, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { isMotionReduced } from '@/platform/reducedMotion';
import type { DipProps } from './dipProps';

const to = (toValue: number, duration: number, easing: (time: number) => number) => ({
  toValue,
  duration,
  easing,
  useNativeDriver: true,
  // Work that waits for the user's gestures to end must not wait for price animations.
  isInteraction: false,
});

/**
 * Fades its content to half and back when `start` is called. The animation runs apart from the scripts. Users who want
 * less movement don't see it.
 */
export function Dip({ style, children, ref }: DipProps) {
  const [opacity] = useState(() => new Animated.Value(1));
  useImperativeHandle(ref, () => ({
    start: () => {
      const dip = Animated.sequence([
        Animated.timing(opacity, to(0.5, 400, Easing.linear)),
        Animated.delay(100),
        Animated.timing(opacity, to(1, 500, Easing.inOut(Easing.ease))),
      ]);
      if (!isMotionReduced()) dip.start();
    },
    reset: () => {
      opacity.stopAnimation();
      opacity.setValue(1);
    },
  }));
  return <Animated.View style={[style, { opacity }]}>{children}</Animated.View>;
}
