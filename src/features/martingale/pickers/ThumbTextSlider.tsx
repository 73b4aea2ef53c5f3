/*
 * Turns a value within a range into the fraction from 0 to 1 that the slider below takes, and
 * turns the fraction it reports back into a value. That value isn't rounded to a step here, so the
 * caller has to round it.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { TradeSlider } from '@/ui/inputs/TradeSlider';

interface Props {
  style?: StyleProp<ViewStyle>;
  value: number;
  minimumValue: number;
  maximumValue: number;
  step: number;
  thumbText: string;
  onValueChange: (values: readonly number[]) => void;
}

/** A slider over some values, which shows the chosen one on its thumb. */
export function ThumbTextSlider({ value, minimumValue, maximumValue, step, onValueChange, ...look }: Props) {
  const theme = useTheme();
  // From 1 to 2 by 0.1, the width of 1 gives 10 steps, and 1.5 lies at 0.5. A range without width
  // shows progress 0, since there is nothing to divide by.
  const width = maximumValue - minimumValue;
  return (
    <TradeSlider
      {...look}
      mainColor={theme.primary}
      bgColor={theme.secondarySub}
      steps={Math.max(1, Math.round(width / step))}
      progress={width > 0 ? (value - minimumValue) / width : 0}
      onProgressChanged={({ nativeEvent }) => onValueChange([minimumValue + nativeEvent.progress * width])}
    />
  );
}
