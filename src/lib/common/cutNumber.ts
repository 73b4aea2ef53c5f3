import { SafeDecimal } from './SafeDecimal';

const PLAIN = /^-?\d+(?:\.\d+)?$/;
const NEARLY_MORE = /^9999/;
/** A number has so many true digits; behind them stands what reckoning left over. */
export const TRUE_DIGITS = 15;

/**
 * A number's text, cut after some decimals and filled up with zeros. Its own digits say the same as `SafeDecimal` in a
 * small part of the time, which counts for figures that are written anew at every price.
 */
export function cutNumber(value: number, places: number): string {
  const text = String(value);
  if (!PLAIN.test(text)) return new SafeDecimal(value).toFixed(places, SafeDecimal.ROUND_DOWN);
  const [whole = '', fraction = ''] = text.split('.');
  if (NEARLY_MORE.test(fraction.slice(places))) {
    // 58% of 100 come to 57.99999999999999.
    const rounder = Number(value.toPrecision(TRUE_DIGITS));
    if (rounder !== value) return cutNumber(rounder, places);
  }
  const cut = places === 0 ? whole : `${whole}.${fraction.slice(0, places).padEnd(places, '0')}`;
  // Nothing is left of a small loss.
  return value < 0 && !/[1-9]/.test(cut) ? cut.slice(1) : cut;
}
