import { View, type ViewStyle } from 'react-native';
import { moveTime } from '../motion';
import { DIGITS, type DigitColumnProps } from './digits';
import { Text } from './Text';

/** The ten digits on one strip that moves behind a window of one digit. The browser moves it by itself. */
export function DigitColumn({ digit, height, duration, style }: DigitColumnProps) {
  const roll: unknown = {
    transform: `translateY(${-digit * height}px)`,
    transitionProperty: 'transform',
    transitionDuration: `${moveTime(duration)}ms`,
    transitionTimingFunction: 'cubic-bezier(0.2, 1.1, 0.4, 1)',
  };
  return (
    <View style={roll as ViewStyle}>
      <Text style={[style, { height: 10 * height }]}>{DIGITS}</Text>
    </View>
  );
}
