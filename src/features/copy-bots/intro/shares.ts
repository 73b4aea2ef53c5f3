import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';

const PLACES = 4;

/** What part of a grid's worth lies in its base coin; nothing while that isn't known, or it holds nothing. */
export function baseShare(base: DecimalInput, quote: DecimalInput, price: DecimalInput): SafeDecimal | undefined {
  const known = SafeDecimal.known(price);
  const worth = known && SafeDecimal.mul(base, known);
  const whole = worth?.add(quote);
  return worth && whole?.gt(0) ? worth.div(whole).toDP(PLACES) : undefined;
}
