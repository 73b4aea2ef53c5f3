/*
 * Checks that cutting a number's text agrees with decimal arithmetic and that floating-point noise
 * doesn't cost a digit.
 */
import { cutNumber } from './cutNumber';
import { SafeDecimal } from './SafeDecimal';

test.each([0, 0.1, 1.005, -24.61487999, 1e-7, -3e-9, 123456789.98765, 1e21, 0.1 + 0.2, -0.004])(
  '%d is cut as decimals are',
  (value) => {
    for (const places of [0, 2, 8]) {
      expect(cutNumber(value, places)).toBe(new SafeDecimal(value).toFixed(places, SafeDecimal.ROUND_DOWN));
    }
  },
);

// 100 * 0.58 gives 57.99999999999999, which 15 digits turn into 58; 57.9999999999 survives them
// unchanged and is cut.
test.each([
  [100 * 0.58, '58.00'],
  [100 * -0.57, '-57.00'],
  [100 * 0.29, '29.00'],
  // A number whose own digits look like a rounding error.
  [57.9999999999, '57.99'],
])('%d reads %s: what reckoning lost makes nothing smaller', (value, text) => {
  expect(cutNumber(value, 2)).toBe(text);
});
