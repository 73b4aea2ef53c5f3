/*
 * Moves one animated value through the frame indexes and interpolates every property of the frames
 * from it. The effect starts and stops the loop, while rendering only ties the value to the style.
 */
import { useEffect, useRef } from 'react';
import { Animated, Easing, type ViewStyle } from 'react-native';
import type { Frame, LoopProps } from './frames';

/** Repeats an animation of its content. It runs apart from the scripts. */
export function Loop({ frames, duration, running = true, steady = false, style, children }: LoopProps) {
  const position = useRef(new Animated.Value(0)).current;
  const steps = frames.length - 1;

  useEffect(() => {
    if (!running) return;
    const easing = steady ? Easing.linear : Easing.inOut(Easing.ease);
    // The steps share the round equally: three frames in 2000 ms give two steps of 1000 ms, to 1
    // and then to 2.
    const round = Array.from({ length: steps }, (_, step) =>
      Animated.timing(position, { toValue: step + 1, duration: duration / steps, easing, useNativeDriver: true }),
    );
    position.setValue(0);
    const loop = Animated.loop(Animated.sequence(round));
    loop.start();
    // Stopping alone would freeze the content midway; going back to 0 shows the first frame.
    return () => {
      loop.stop();
      position.setValue(0);
    };
  }, [running, steady, steps, duration, position]);

  const inputRange = frames.map((_, index) => index);
  const along = (key: keyof Frame) =>
    position.interpolate({ inputRange, outputRange: frames.map((frame) => frame[key]) as number[] });
  // The first frame decides which properties move, so one that only appears in a later frame is
  // ignored.
  const { opacity, ...moves } = frames[0] ?? {};
  const transform = Object.keys(moves).map((key) => ({ [key]: along(key as keyof Frame) }));
  return (
    <Animated.View
      style={[style, { transform } as unknown as ViewStyle, opacity !== undefined && { opacity: along('opacity') }]}
    >
      {children}
    </Animated.View>
  );
}
