/*
 * Feeds partial, pasted and overlong numbers to `writeNumber`, and checks that `isWholeNumber`
 * accepts the written form just when nine or more digits were typed.
 */
import { isWholeNumber, writeNumber } from './socialSecurityNumber';

test.each([
  ['123', '123'],
  ['123-', '123-'],
  ['1234', '123-4'],
  ['123-45-', '123-45-'],
  ['123456789', '123-45-6789'],
  ['12345678', '123-45-678'],
  [' 123 45 6789 ', '123-45-6789'],
  ['12a-', '12'],
  ['1234567890', '123-45-6789'],
])('%j is written as %s', (typed, written) => {
  expect(writeNumber(typed)).toBe(written);
  expect(isWholeNumber(written)).toBe(typed.replace(/\D/g, '').length > 8);
});
