import { StyleSheet, View, type ViewStyle } from 'react-native';
import { moveTime } from '../motion';
import { DIGITS, type DigitColumnProps } from './digits';
import { Text } from './Text';

const styles = StyleSheet.create({
  window: { overflow: 'hidden' },
  /** An invisible digit gives the window its size: browsers may enlarge texts. */
  measure: { opacity: 0 },
  strip: { position: 'absolute', top: 0, left: 0 },
});

/**
 * A digit that rolls to its next value. All ten digits stand on a strip, which the browser moves behind a window of one
 * digit.
 */
export function DigitColumn({ digit, duration, style }: DigitColumnProps) {
  const roll: unknown = {
    transform: `translateY(${-10 * digit}%)`,
    transitionProperty: 'transform',
    transitionDuration: `${moveTime(duration)}ms`,
    transitionTimingFunction: 'cubic-bezier(0.2, 1.1, 0.4, 1)',
  };
  return (
    <View style={styles.window}>
      <Text style={[style, styles.measure]}>0</Text>
      <View style={[styles.strip, roll as ViewStyle]}>
        <Text style={style}>{DIGITS}</Text>
      </View>
    </View>
  );
}
