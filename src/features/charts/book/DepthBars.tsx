import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { type DepthBarsProps, ROW_HEIGHT, TIME } from './depthBarProps';

const styles = StyleSheet.create({
  bar: { position: 'absolute', left: 0, right: 0, height: ROW_HEIGHT },
  bid: { transformOrigin: 'right' },
  ask: { transformOrigin: 'left' },
});

interface BarProps extends Omit<DepthBarsProps, 'shares'> {
  row: number;
  share: number;
}

function DepthBar({ row, share, color, isBid }: BarProps) {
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
  const place = { top: row * ROW_HEIGHT, backgroundColor: color, transform: [{ scaleX }] };
  return <Animated.View style={[styles.bar, isBid ? styles.bid : styles.ask, place]} />;
}

/**
 * Bars behind the levels of one side of the order book. They grow out of its middle, and the phone animates them by
 * itself.
 */
export const DepthBars = ({ shares, ...look }: DepthBarsProps) =>
  // biome-ignore lint/suspicious/noArrayIndexKey: a bar is known by its place
  shares.map((share, row) => <DepthBar key={row} row={row} share={share} {...look} />);
