import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { type DepthBarProps, depthBarStyles, TIME } from './depthBarStyles';

/** How much is on offer up to a price: a bar that grows out of the middle of the book. The phone moves it by itself. */
export function DepthBar({ share, color, isBid }: DepthBarProps) {
  const [scaleX] = useState(() => new Animated.Value(share));
  useEffect(() => {
    const growing = Animated.timing(scaleX, {
      toValue: share,
      duration: TIME,
      easing: Easing.linear,
      useNativeDriver: true,
      isInteraction: false,
    });
    growing.start();
    return () => growing.stop();
  }, [scaleX, share]);
  return (
    <Animated.View
      style={[
        depthBarStyles.bar,
        isBid ? depthBarStyles.bid : depthBarStyles.ask,
        { backgroundColor: color, transform: [{ scaleX }] },
      ]}
    />
  );
}
