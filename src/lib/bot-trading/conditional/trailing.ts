import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { isSet } from '../isSet';

/** Fraction that is sent for a typed percentage. */
export const fractionOf = (percent: string): SafeDecimal => new SafeDecimal(percent).div(100);

/** Error text for the distance by which a price may turn: more than 0 % and less than 100 %. */
export function trailingError(percent: string, $st: TextLookup): string | undefined {
  const fraction = fractionOf(percent);
  if (!percent || (fraction.gt(0) && fraction.lt(1))) return undefined;
  return $st('trade_trailing_percent_range_error', { min: '0%', max: '100%' });
}

/** Limit of a market; undefined where it is absent or 0, which means no limit. */
export const boundOf = (value: string | number | null | undefined): SafeDecimal | undefined =>
  isSet(value) ? new SafeDecimal(value) : undefined;
