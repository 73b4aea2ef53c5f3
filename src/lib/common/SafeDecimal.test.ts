/*
 * Pins down how figures are read, calculated and written, from exact arithmetic up to the texts
 * that users see. Most cases are table rows of an input or result and its expected text. The later
 * suites rest on the first one: a change in how `SafeDecimal` reads or rounds a value shows up in
 * their texts too.
 */
import { NumberCommonUtils } from './NumberCommonUtils';
import { NumberFormatter } from './NumberFormatter';
import { type DecimalInput, type RoundingMode, SafeDecimal } from './SafeDecimal';

describe('SafeDecimal', () => {
  it('adds and multiplies exactly, far beyond doubles', () => {
    expect(new SafeDecimal(0.1).add(0.2).toString()).toBe('0.3');
    // The second factor adds 1e-21 of the first, which is 123.4567890123456789012345, so a correct
    // product needs every digit of both.
    expect(new SafeDecimal('123456789012345678901234.5').mul('1.000000000000000000001').toString()).toBe(
      '123456789012345678901357.9567890123456789012345',
    );
  });

  it('adds up a list, in which a missing amount counts as nothing', () => {
    // The sum spans 1e30 down to 0.3, some 32 digits, where a double holds about 17.
    expect(SafeDecimal.sum([0.1, '0.2', new SafeDecimal('1e30'), undefined, 'None']).toString()).toBe(
      `1${'0'.repeat(30)}.3`,
    );
    expect(SafeDecimal.sum([]).toString()).toBe('0');
  });

  it('stays exact after a division', () => {
    const third = new SafeDecimal(1).div(3);
    // Multiplying by 1e40 moves the quotient's decimals before the point. Only the added 0.1
    // remains behind it, so the quotient ends after at most 40 decimals and the later steps lose
    // none of its digits.
    expect(third.mul('1e40').add('0.1').toString()).toBe('3333333333333333333333333333333333333333.1');
  });

  // Missing and unreadable texts count as 0, and so does hexadecimal, which `Number` would read as
  // 16. Infinity and NaN given as numbers stay what they are.
  it.each<[DecimalInput, string]>([
    [undefined, '0'],
    [null, '0'],
    ['', '0'],
    ['None', '0'],
    ['0x10', '0'],
    [' 1.50 ', '1.5'],
    ['-.5', '-0.5'],
    ['1e-9', '0.000000001'],
    ['1e30', '1000000000000000000000000000000'],
    [1 / 0, 'Infinity'],
    [Number.NaN, 'NaN'],
  ])('reads %p as %s', (input, text) => {
    expect(new SafeDecimal(input).toString()).toBe(text);
  });

  // The negative column tells the modes apart: UP and DOWN go by distance from zero, CEIL and
  // FLOOR by direction, so CEIL turns -2.345 into -2.34. HALF_UP moves a tie away from zero.
  it.each<[RoundingMode, string, string]>([
    [SafeDecimal.ROUND_UP, '2.35', '-2.35'],
    [SafeDecimal.ROUND_DOWN, '2.34', '-2.34'],
    [SafeDecimal.ROUND_CEIL, '2.35', '-2.34'],
    [SafeDecimal.ROUND_FLOOR, '2.34', '-2.35'],
    [SafeDecimal.ROUND_HALF_UP, '2.35', '-2.35'],
  ])('rounds with mode %i', (mode, positive, negative) => {
    expect(new SafeDecimal('2.345').toFixed(2, mode)).toBe(positive);
    expect(new SafeDecimal('-2.345').toFixed(2, mode)).toBe(negative);
  });

  it('divides by zero without throwing', () => {
    expect(new SafeDecimal(5).div(0).toString()).toBe('Infinity');
    expect(new SafeDecimal(0).div(0).isNaN()).toBe(true);
    // A comparison with NaN is false, as with plain numbers, so a check such as `gt(0)` also turns
    // away an unknown figure.
    expect(new SafeDecimal(Number.NaN).gt(0)).toBe(false);
  });

  // Rows hold functions, so that the work happens inside the timed test. Written out, 51 to the
  // power of 31,536,000 would have over 53 million digits. A precision far out of bounds leaves
  // the value as it is, without padding zeros.
  it.each<[string, () => SafeDecimal | string, string]>([
    ['an exponent', () => new SafeDecimal('1e400000000'), 'Infinity'],
    ['a negative exponent', () => new SafeDecimal('-1e-400000000'), '0'],
    ['a sum', () => new SafeDecimal('1e400000000').add(1).sub('1e9'), 'Infinity'],
    ['a product', () => new SafeDecimal('1e300').mul('1e300'), 'Infinity'],
    ['a yearly return', () => SafeDecimal.pow(51, 365 * 24 * 3600), 'Infinity'],
    ['a broken power', () => new SafeDecimal('1.5').pow('100000000.5'), 'Infinity'],
    ['a precision', () => new SafeDecimal('1.25').toFixed(1_000_000_000), '1.25'],
    ['a precision beyond all', () => new SafeDecimal('1.25').toDecimalPlaces(2e9), '1.25'],
    ['a count of digits', () => new SafeDecimal('1.25').toSignificantDigits(2e9), '1.25'],
    ['no digits', () => new SafeDecimal('1.25').toSignificantDigits(0), '1.25'],
  ])('%s out of all bounds costs no time', (_, calculate, text) => {
    const startedAt = performance.now();
    expect(calculate().toString()).toBe(text);
    expect(performance.now() - startedAt).toBeLessThan(1000);
  });

  // Sets the other side of the bounds above: limits on size must still let through about 1.8e308
  // and 5e-324, the extremes of a double.
  it('keeps every double, and cuts texts that are longer than any amount', () => {
    expect(new SafeDecimal(Number.MAX_VALUE).toNumber()).toBe(Number.MAX_VALUE);
    expect(new SafeDecimal(Number.MIN_VALUE).toNumber()).toBe(Number.MIN_VALUE);
    const endless = new SafeDecimal(`0.${'7'.repeat(1_000_000)}`);
    // An exact square would have two million decimals, so the length shows that digits are cut.
    expect(endless.mul(endless).toString().length).toBeLessThan(500);
  });

  it('never shows a negative zero', () => {
    // Rounding towards zero leaves nothing of -0.001 at two decimals, and the minus sign must go
    // with it.
    expect(new SafeDecimal('-0.001').toFixed(2)).toBe('0.00');
  });
});

describe('NumberCommonUtils', () => {
  // These calls run while the table is built, so one that throws breaks the suite rather than a
  // single case. For `toNormalPrice` the size picks the decimals: 1234.5678 is at least 100 and
  // gets two, 0.0000123456789 is below 1 and gets eight.
  it.each([
    [NumberCommonUtils.formatterDecimalToStr(0, 8), '0'],
    [NumberCommonUtils.formatterDecimalToStr(1.239, 2, SafeDecimal.ROUND_CEIL), '1.24'],
    [NumberCommonUtils.formatterDecimalToStr('1.20', 8), '1.2'],
    [NumberCommonUtils.formatterDecimal(7.119, 2).toFixed(2), '7.11'],
    [NumberCommonUtils.toPercent(12.345, false, false, 2), '12.34'],
    [NumberCommonUtils.toPercent(-5, true, true, 0), '-5%'],
    [NumberCommonUtils.toPercent(0), '+0.00%'],
    [NumberCommonUtils.toPercent(Number.NaN), '--'],
    [NumberCommonUtils.effectiveDecimal('2.01', 0, SafeDecimal.ROUND_UP), '3'],
    [NumberCommonUtils.complementDigit(5, 2), '05'],
    [NumberCommonUtils.complementDigit(123, 2), '123'],
    [NumberCommonUtils.toNormalPrice('0.0000123456789'), '0.00001234'],
    [NumberCommonUtils.toNormalPrice('-1234.5678'), '-1234.56'],
  ])('writes %s', (actual, expected) => {
    expect(actual).toBe(expected);
  });

  it.each<DecimalInput>([undefined, null, '', 'None', Number.NaN, 1 / 0])('shows %p as unknown', (value) => {
    // The functions are taken off their object here, so they must call each other through
    // `NumberCommonUtils` and not through `this`.
    const { toNormalPrice, getFormatValueString, toPercent, toBalance, toFiatPrice } = NumberCommonUtils;
    const texts = [toNormalPrice(value), getFormatValueString(value, 2), toPercent(value), toBalance(value)];
    expect([...texts, toFiatPrice(value), NumberFormatter.format(value)]).toEqual(Array(6).fill('--'));
  });

  // NaN and Infinity are left out on purpose of this list: they are read as themselves, not as 0.
  // `toFix` fills up the decimals, while the other two drop trailing zeros.
  it.each<DecimalInput>([undefined, null, '', 'None'])('sends %p as 0', (value) => {
    const { formatterDecimalToStr, toFix, effectiveDecimal } = NumberCommonUtils;
    expect([formatterDecimalToStr(value, 8), toFix(value, 2), effectiveDecimal(value, 2)]).toEqual(['0', '0.00', '0']);
  });

  it('reads the server\'s "None" as 0', () => {
    expect(NumberCommonUtils.str2number('None')).toBe(0);
  });
});

describe('NumberFormatter', () => {
  // Rows without a locale use the language of the dependency instance and expect English
  // separators. The figure of 22 digits would lose its end as a double, so it shows that grouping
  // works on the text. Shortening divides the size and adds the sign afterwards: -2,500,000
  // becomes 2.5, then "-2.5M".
  it.each([
    [NumberFormatter.format('1234567.891', { precision: 2 }), '1,234,567.89'],
    [NumberFormatter.format('1234567.891', { precision: 2, locale: 'de' }), '1.234.567,89'],
    [NumberFormatter.format('12345678901234567890.12', { precision: 2 }), '12,345,678,901,234,567,890.12'],
    [NumberFormatter.format(1.5, { precision: 4, pad: true }), '1.5000'],
    [NumberFormatter.format(1500, { short: true }), '1.5K'],
    [NumberFormatter.format(-2_500_000, { short: true }), '-2.5M'],
    [NumberFormatter.format(1.001, { precision: 2, rounding: 'ceil' }), '1.01'],
    [NumberFormatter.format(1234, { grouping: false }), '1234'],
    [NumberFormatter.format(3, { sign: 'always' }), '+3'],
    [NumberFormatter.format(-3, { sign: 'never' }), '3'],
    [NumberFormatter.format('1234.5', { style: 'currency', currency: 'USD', pad: true }), '$1,234.50'],
  ])('writes %s', (actual, expected) => {
    expect(actual).toBe(expected);
  });
});
