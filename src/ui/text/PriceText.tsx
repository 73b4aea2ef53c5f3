import { memo } from 'react';
import { isObservable } from 'rxjs';
import { percentText, priceText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { useSteadyPlaces } from '../numbers/useSteadyPlaces';
import { Text, type TextProps } from './Text';
import { type Ticking, useTicking } from './useTicking';

/** How often price texts were drawn: the test build counts, for `priceTextRendersPerTick`. */
export const priceTextDraws = { count: 0 };

interface PriceTextProps extends Omit<TextProps, 'children'> {
  /** The price of one pair, or the stream of its prices. */
  price: Ticking<DecimalInput>;
  /** Decimals; without them as many as a price of this size needs. */
  digits?: number;
}

/** A price that ticks. It draws again only when its own text changes, so a list of hundreds stays quick. */
export const PriceText = memo(function PriceText({ price, digits, ...props }: PriceTextProps) {
  const placesOf = useSteadyPlaces(isObservable(price) && price);
  const text = useTicking(price, (value) =>
    priceText(value, { precision: digits ?? placesOf(new SafeDecimal(value).toNumber()) }),
  );
  if (process.env.EXPO_PUBLIC_USE_BETA === '1') priceTextDraws.count += 1;
  return <Text {...props}>{text}</Text>;
});

interface ChangeTextProps extends Omit<TextProps, 'children'> {
  /** In per cent: 1.5 reads "+1.50%". */
  percent: Ticking<DecimalInput>;
}

/** How far a price rose or fell, in the colour of its direction. */
export const ChangeText = memo(function ChangeText({ percent, style, ...props }: ChangeTextProps) {
  const text = useTicking(percent, (value) => percentText(value, { sign: true }));
  const color = useGainColor()(text);
  return (
    <Text {...props} style={[{ color }, style]}>
      {text}
    </Text>
  );
});
