import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';

const PLACES = 4;

/**
 * Part of a grid's worth that lies in its base coin, as a fraction. Nothing while it isn't known, or if the grid holds
 * nothing.
 */
export function baseShare(base: DecimalInput, quote: DecimalInput, price: DecimalInput): SafeDecimal | undefined {
  const known = SafeDecimal.known(price);
  const worth = known && SafeDecimal.mul(base, known);
  const whole = worth?.add(quote);
  return worth && whole?.gt(0) ? worth.div(whole).toDP(PLACES) : undefined;
}
