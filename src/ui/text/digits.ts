import type { StyleProp, TextStyle } from 'react-native';

/** One under the other. */
export const DIGITS = '0\n1\n2\n3\n4\n5\n6\n7\n8\n9';

export interface DigitColumnProps {
  digit: number;
  /** Of one digit. */
  height: number;
  /** Milliseconds from one digit to another. */
  duration: number;
  style: StyleProp<TextStyle>;
}
