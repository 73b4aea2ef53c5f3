import { useEffect, useState } from 'react';
import { Animated, Easing, View } from 'react-native';
import { moveTime } from '../motion';
import { DIGITS, type DigitColumnProps } from './digits';
import { Text } from './Text';

/**
 * A digit that rolls to its next value. All ten digits stand on a strip, which moves behind a window of one digit. The
 * animation runs apart from the scripts.
 */
export function DigitColumn({ digit, height, duration, style }: DigitColumnProps) {
  const [place] = useState(() => new Animated.Value(digit));
  useEffect(() => {
    const roll = Animated.timing(place, {
      toValue: digit,
      duration: moveTime(duration),
      easing: Easing.elastic(1.2),
      useNativeDriver: true,
      isInteraction: false,
    });
    roll.start();
    return () => roll.stop();
  }, [place, digit, duration]);
  const translateY = place.interpolate({ inputRange: [0, 9], outputRange: [0, -9 * height] });
  return (
    <View style={{ height, overflow: 'hidden' }}>
      <Animated.View style={{ transform: [{ translateY }] }}>
        <Text style={[style, { height: 10 * height }]}>{DIGITS}</Text>
      </Animated.View>
    </View>
  );
}
