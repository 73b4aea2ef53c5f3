import { SafeDecimal } from './SafeDecimal';

const PLAIN = /^-?\d+(?:\.\d+)?$/;
const NEARLY_MORE = /^9999/;
/** Number of digits that are reliable in a floating-point number. Digits after them are rounding errors. */
export const TRUE_DIGITS = 15;

/**
 * Text of a number, cut after some decimals and filled up with zeros. Cutting the text gives the same result as
 * `SafeDecimal` in a small part of the time, which matters for figures that are written anew at every price.
 */
export function cutNumber(value: number, places: number): string {
  const text = String(value);
  if (!PLAIN.test(text)) return new SafeDecimal(value).toFixed(places, SafeDecimal.ROUND_DOWN);
  const [whole = '', fraction = ''] = text.split('.');
  if (NEARLY_MORE.test(fraction.slice(places))) {
    // Corrects a rounding error: 58% of 100 give 57.99999999999999.
    const rounder = Number(value.toPrecision(TRUE_DIGITS));
    if (rounder !== value) return cutNumber(rounder, places);
  }
  const cut = places === 0 ? whole : `${whole}.${fraction.slice(0, places).padEnd(places, '0')}`;
  // A small loss that is cut to zero loses its minus sign.
  return value < 0 && !/[1-9]/.test(cut) ? cut.slice(1) : cut;
}
