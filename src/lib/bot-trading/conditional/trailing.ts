import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { isSet } from '../isSet';

/** Typed in percent, sent as a fraction. */
export const fractionOf = (percent: string): SafeDecimal => new SafeDecimal(percent).div(100);

/** How far a price may turn back: something, but not all of it. */
export function trailingError(percent: string, $st: TextLookup): string | undefined {
  const fraction = fractionOf(percent);
  if (!percent || (fraction.gt(0) && fraction.lt(1))) return undefined;
  return $st('trade_trailing_percent_range_error', { min: '0%', max: '100%' });
}

/** A market's bound; one that is absent or 0 binds nothing. */
export const boundOf = (value: string | number | null | undefined): SafeDecimal | undefined =>
  isSet(value) ? new SafeDecimal(value) : undefined;
