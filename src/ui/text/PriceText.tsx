import { memo } from 'react';
import { isObservable } from 'rxjs';
import { percentText, priceText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { useSteadyPlaces } from '../numbers/useSteadyPlaces';
import { Text, type TextProps } from './Text';
import { type Ticking, useTicking } from './useTicking';

/** Counts how often price texts are drawn, in the test build only, for the figure `priceTextRendersPerTick`. */
export const priceTextDraws = { count: 0 };

interface PriceTextProps extends Omit<TextProps, 'children'> {
  /** The price of a pair, or the stream of its prices. */
  price: Ticking<DecimalInput>;
  /** Number of decimals. By default it depends on the size of the price. */
  digits?: number;
}

/** A price that keeps changing. It draws again only when its own text changes, so a list of hundreds stays fast. */
export const PriceText = memo(function PriceText({ price, digits, ...props }: PriceTextProps) {
  const placesOf = useSteadyPlaces(isObservable(price) && price);
  const text = useTicking(price, (value) =>
    priceText(value, { precision: digits ?? placesOf(new SafeDecimal(value).toNumber()) }),
  );
  if (process.env.EXPO_PUBLIC_USE_BETA === '1') priceTextDraws.count += 1;
  return <Text {...props}>{text}</Text>;
});

interface ChangeTextProps extends Omit<TextProps, 'children'> {
  /** The change in percent: 1.5 becomes "+1.50%". */
  percent: Ticking<DecimalInput>;
}

/** How much a price has risen or fallen, in the colour of its direction. */
export const ChangeText = memo(function ChangeText({ percent, style, ...props }: ChangeTextProps) {
  const text = useTicking(percent, (value) => percentText(value, { sign: true }));
  const color = useGainColor()(text);
  return (
    <Text {...props} style={[{ color }, style]}>
      {text}
    </Text>
  );
});
