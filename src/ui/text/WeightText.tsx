import { memo } from 'react';
import { Platform, StyleSheet, type TextStyle } from 'react-native';
import { Text, type TextProps } from './Text';

type Weight = TextStyle['fontWeight'];

/**
 * Font weight for this phone. iPhones draw strong weights heavier than the design wants, so they only get normal and
 * medium.
 */
function weightFor(weight: Weight): Weight {
  if (weight === undefined || Platform.OS !== 'ios') return weight;
  return weight === 'normal' || Number(weight) <= 400 ? 'normal' : '500';
}

interface Props extends TextProps {
  fontWeight?: Weight;
}

/** A text whose weight looks the same on all phones. */
export const WeightText = memo(function WeightText({ fontWeight, style, ...props }: Props) {
  const weight = weightFor(fontWeight ?? StyleSheet.flatten(style)?.fontWeight);
  return <Text {...props} style={weight === undefined ? style : [style, { fontWeight: weight }]} />;
});
