/*
 * Checks the exact strings that number reading, cleaning and stepping give for typed texts.
 * Because strings are compared and not numbers, zeros at the end and digits beyond the range of a
 * double count too.
 */
import { isSameNumber, NumberInputParseValue, stepNumber, withoutLetters } from './numberText';

// With one comma, "1234,567" can't be grouped, as four digits stand before it, so the comma is a
// decimal point. In "1,234,5678" three digits follow the first comma, so both commas group.
test.each([
  [undefined, ''],
  ['', ''],
  ['0', '0'],
  ['007', '7'],
  ['0.', '0'],
  ['.', ''],
  ['12a', '12'],
  ['-5', '5'],
  ['12。5', '12.5'],
  ['１２．５', '12.5'],
  ['0٫5', '0.5'],
  ['۱٬۲۳۴٫۵', '1234.5'],
  ['1,00,000', '100000'],
  ['1.234.567,89', '1234567.89'],
  ['$1,234.50 USD', '1234.50'],
  ['1234,567', '1234.567'],
  ['1,234,5678', '12345678'],
  ['1e-7', '0.0000001'],
  ['1,5E+3', '1500'],
  ['12345678901234567890.123456789012345678', '12345678901234567890.123456789012345678'],
  // Pressing the point twice must not make a larger number.
  ['12..500', '12.500'],
  ['0.125.3', '0.1253'],
  ['65.432.1', '65.4321'],
  ['1234.567.890', '1234.567890'],
  ['1.234.567', '1234567'],
  ['0,125,300', '0.125300'],
])('reads %j as %j', (text, expected) => {
  expect(NumberInputParseValue(text)).toBe(expected);
});

// Digits are cut and never rounded up. A precision of -1 acts like 0, which drops the point as
// well.
test.each([
  ['0.129', 2, '0.12'],
  ['0.999', 2, '0.99'],
  ['7.5', 0, '7'],
  ['.5', 0, '0'],
  ['12.5', -1, '12'],
  ['1,234.567', 2, '1234.56'],
])('cuts %j after %s decimals: %j', (text, precision, expected) => {
  expect(NumberInputParseValue(text, false, precision)).toBe(expected);
});

// A minus stays only if nothing but blanks precedes it in the typed text: "$-5" loses its sign
// together with the "$".
test.each([
  ['-', '-', ''],
  ['-5', '-5', '-5'],
  [' -5', ' -5', '-5'],
  ['\u22121,234.5', '\u22121,234.5', '-1234.5'],
  ['5-', '5', '5'],
  ['3-4', '34', '34'],
  ['-.5', '-.5', '-0.5'],
  ['--5', '-5', '-5'],
  ['$-5', '5', '5'],
])('where a minus is allowed, %j stays as %j, which is %j', (text, kept, expected) => {
  expect(withoutLetters(text, true)).toBe(kept);
  expect(NumberInputParseValue(kept, true)).toBe(expected);
});

it('knows texts that hold the same number', () => {
  expect(isSameNumber('12.', '12')).toBe(true);
  expect(isSameNumber('0.50', '.5')).toBe(true);
  expect(isSameNumber('', '0')).toBe(false);
  expect(isSameNumber('', '')).toBe(true);
});

// One step is 10 to the power of -precision. From 0.5 at precision 0, minus gives -0.5, which is
// raised to 0.
it.each([
  ['5', 1, 1, '5.1'],
  ['0.01', -1, 2, '0.00'],
  ['0.1', 1, 8, '0.10000001'],
  ['0.5', -1, 0, '0'],
  ['0.30000000', -1, 8, '0.29999999'],
] as const)('steps %s by %s with precision %s to %s', (text, direction, precision, expected) => {
  expect(stepNumber(text, direction, precision)).toBe(expected);
});
