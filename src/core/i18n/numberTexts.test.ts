/*
 * Pins down rounding, padding and grouping of the number writers, for screens and for code outside
 * them. No store is set up here, so the writers outside screens fall back to English.
 */
import { $stn, $stn_normal_formart } from './translate';
import { formatStNum, formatStn } from './useTranslators';

const stn = (...args: [value: number | string, digits?: number, minDigits?: number]) => formatStn('en', ...args);

// The negative rows tell the roundings apart: -0.00123456 becomes -0.001235 when rounded down to
// the lower number, but -0.001234 when cut towards zero.
test.each([
  [stn(0.99999), '0.9999'],
  [stn(-0.99999), '-1'],
  [stn(-0.00123456), '-0.001235'],
  [stn(100), '100.00'],
  [stn(99.5), '99.5000'],
  [stn('None'), '--'],
  [stn(0.5, 2), '0.50'],
  [stn(-0.123, 2), '-0.13'],
  [stn(1234.5, 2), '1,234.50'],
  [stn(1234.5, 2, 0), '1,234.5'],
  [stn(1 / 0), '--'],
  [formatStNum('en', -0.00123456), '-0.001234'],
  [formatStNum('en', 5, { minimumFractionDigits: 4, maximumFractionDigits: 2 }), '5.00'],
  [formatStNum('de', '1234567.891'), '1.234.567,891'],
  [$stn('1234.123456789012'), '1,234.123456789'],
  [$stn('0.123456789012'), '0.123456789'],
  [$stn(Number.NaN), '--'],
  [$stn(0), '0'],
  [$stn_normal_formart(99.995), '99.9950'],
  [$stn_normal_formart(100), '100.00'],
  [$stn_normal_formart('0.000123456'), '0.0001235'],
])('writes %s', (actual, expected) => {
  expect(actual).toBe(expected);
});
