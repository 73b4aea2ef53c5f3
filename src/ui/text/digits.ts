import type { StyleProp, TextStyle } from 'react-native';

/** The ten digits, one below the other. */
export const DIGITS = '0\n1\n2\n3\n4\n5\n6\n7\n8\n9';

export interface DigitColumnProps {
  digit: number;
  /** Height of one digit. */
  height: number;
  /** Time of a roll from one digit to another, in milliseconds. */
  duration: number;
  style: StyleProp<TextStyle>;
}
