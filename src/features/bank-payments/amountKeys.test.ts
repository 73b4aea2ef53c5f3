/*
 * Feeds rows of keys to pressAmountKey one by one, starting from "0"; a key that doesn't fit
 * changes nothing.
 */
import { type AmountKey, pressAmountKey } from './amountKeys';

it.each<[string, string]>([
  ['0 0 5', '5'],
  ['. 5', '0.5'],
  ['1 . . 2', '1.2'],
  ['1 2 3 4 5 6 .', '12345.'],
  ['1 . 2 5 9', '1.25'],
  ['1 . 2 del del', '1'],
  ['7 del del', '0'],
])('the keys %s write %s', (keys, amount) => {
  expect(keys.split(' ').reduce((typed, key) => pressAmountKey(typed, key as AmountKey), '0')).toBe(amount);
});
