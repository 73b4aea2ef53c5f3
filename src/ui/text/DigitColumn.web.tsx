import { StyleSheet, View, type ViewStyle } from 'react-native';
import { moveTime } from '../motion';
import { DIGITS, type DigitColumnProps } from './digits';
import { Text } from './Text';

const styles = StyleSheet.create({
  window: { overflow: 'hidden' },
  /** A digit in the flow gives the window its size: browsers may write larger than they are asked to. */
  measure: { opacity: 0 },
  strip: { position: 'absolute', top: 0, left: 0 },
});

/** The ten digits on one strip that moves behind a window of one digit. The browser moves it by itself. */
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
