import type { Separators } from '@/lib/common/NumberFormatter';
import {
  cursorAfterEdit,
  guessCursor,
  isSameNumber,
  NumberInputParseValue,
  pastedNumber,
  readEdit,
  shownAfterEdit,
  stepNumber,
  withPoint,
} from './numberText';

describe('the number in a text', () => {
  const cases: [text: string, expected: string][] = [
    // typed key by key
    ['', ''],
    ['0', '0'],
    ['007', '007'],
    ['12.', '12.'],
    ['12,', '12.'],
    ['12。', '12.'],
    ['.', '0.'],
    ['12.5.', '12.5'],
    ['1.2.5', '1.25'],
    ['12.5,', '12.5'],
    ['12a', '12'],
    ['-5', '5'],
    ['3-4', '34'],
    // pasted
    ['.5', '0.5'],
    [',5', '0.5'],
    ['1,234.5', '1234.5'],
    ['1,234,567', '1234567'],
    ['12,345,678.90', '12345678.90'],
    [' 1 234.5\n', '1234.5'],
    ['$1,234.50 USD', '1234.50'],
    ['+5', '5'],
    ['１２．５', '12.5'],
    ['0٫5', '0.5'],
    ['۱٬۲۳۴٫۵', '1234.5'],
    ['1e-7', '0.0000001'],
    ['1.5E+3', '1500'],
    ['no number', ''],
  ];
  it.each(cases)('reads %j as %j', (text, expected) => {
    expect(NumberInputParseValue(text)).toBe(expected);
  });

  const cut: [text: string, precision: number, expected: string][] = [
    ['0.129', 2, '0.12'],
    ['0.999', 2, '0.99'],
    ['12.345', 0, '12'],
    ['7.5', 0, '7'],
    ['7.', 0, '7'],
    ['.', 0, ''],
    ['.5', 0, '0'],
    ['12.5', -1, '12'],
    ['5.', 2, '5.'],
  ];
  it.each(cut)('cuts %j after %s decimals: %j', (text, precision, expected) => {
    expect(NumberInputParseValue(text, false, precision)).toBe(expected);
  });

  const signed: [text: string, expected: string][] = [
    ['-', '-'],
    ['-5', '-5'],
    [' -5', '-5'],
    ['\u22125', '-5'],
    ['5-', '5'],
    ['-.5', '-0.5'],
    ['--5', '-5'],
  ];
  it.each(signed)('reads %j as %j where a minus is allowed', (text, expected) => {
    expect(NumberInputParseValue(text, true)).toBe(expected);
  });
});

const ENGLISH = { group: ',', point: '.' };
const GERMAN = { group: '.', point: ',' };
const FRENCH = { group: ' ', point: ',' };

/** Key by key, as a field does it; then what it shows. */
const typeAll = (keys: string, separators: Separators, hasPointKey = true): string =>
  [...keys].reduce((shown, key) => {
    const end = { start: shown.length, end: shown.length };
    const read = readEdit(shown, shown + key, end, { ...separators, hasPointKey });
    return withPoint(NumberInputParseValue(read), separators);
  }, '');

describe('typed', () => {
  it.each([
    ['60,000', '60000', '60,000', '60,000'],
    ['60.000', '60.000', '60000', '60,000'],
    ['1,234,567.5', '1234567.5', '1,2345675', '1,2345675'],
    ['1.234.567,5', '1.2345675', '1234567,5', '1,2345675'],
    ['12,5', '125', '12,5', '12,5'],
    ['0,5', '0.5', '0,5', '0,5'],
    ['0.5', '0.5', '0,5', '0,5'],
    [',5', '0.5', '0,5', '0,5'],
  ])('%s is %s in English, %s in German and %s in French', (keys, english, german, french) => {
    expect([ENGLISH, GERMAN, FRENCH].map((separators) => typeAll(keys, separators))).toEqual([english, german, french]);
  });

  it('either sign is the point where the keys may have no other', () => {
    expect(typeAll('12,5', ENGLISH, false)).toBe('12.5');
    expect(typeAll('12.5', GERMAN, false)).toBe('12,5');
  });

  it('a key is known as one, whatever the phone told of the cursor', () => {
    const writing = { ...ENGLISH, hasPointKey: true };
    for (const place of [0, 2, 3, 5]) {
      expect(readEdit('60000', '60,000', { start: place, end: place }, writing)).toBe('60000');
    }
  });
});

// Text, then the number in English and in German.
it.each([
  ['1,234', '1234', '1.234'],
  ['$5,000', '5000', '5.000'],
  ['1.234', '1.234', '1234'],
  ['0,125', '0.125', '0.125'],
  ['12,5', '12.5', '12.5'],
  ['1.5', '1.5', '1.5'],
  ['1234,567', '1234.567', '1234.567'],
  ['1,234.5', '1234.5', '1234.5'],
  ['1.234,5 €', '1234.5', '1234.5'],
  ['1.234.567', '1234567', '1234567'],
  ['12,34,567', '1234567', '1234567'],
  ['1.234.567,89', '1234567.89', '1234567.89'],
  ['.5', '0.5', '0.5'],
  ['1e-7', '0.0000001', '0.0000001'],
  ['2000', '2000', '2000'],
])('a pasted %s is %s in English and %s in German', (text, english, german) => {
  expect(NumberInputParseValue(pastedNumber(text, ENGLISH))).toBe(english);
  expect(NumberInputParseValue(pastedNumber(text, GERMAN))).toBe(german);
});

test('nothing groups with a sign that its language has no use for', () => {
  expect(['1.234', '1,234', '1 234,5'].map((text) => pastedNumber(text, FRENCH))).toEqual([
    '1.234',
    '1.234',
    '1 234.5',
  ]);
});

describe('what a field shows after an edit', () => {
  it.each([
    ['deleting the digits before the point adds no zero that the next digit would join', '1.5', '.5', '.5'],
    ['a pasted point at the front gets its zero', '', '.5', '0.5'],
    ['a point pasted over another number too', '3.725', '.5', '0.5'],
    ['a rejected key leaves the text alone', '12', '12a', '12'],
    ['a deletion shows what is left', '100', '00', '00'],
  ])('%s', (_, shown, typed, expected) => {
    expect(shownAfterEdit(shown, typed, NumberInputParseValue(typed))).toBe(expected);
  });

  // "|" is the cursor.
  it.each([
    ['1a|5', '1|5'],
    ['.|', '0.|'],
    ['.|5', '0.|5'],
    ['1.|2.5', '1.|25'],
    ['1,|2.5', '1|2.5'],
    ['12,|', '12.|'],
    ['1.2|34', '1.2|3'],
    ['1.345|', '1.34|'],
    ['$1,234.5|', '1234.5|'],
    ['1,234|.5', '1234|.5'],
  ])('the cursor of %s stays behind the same digits: %s', (edit, expected) => {
    const typed = edit.replace('|', '');
    const clean = NumberInputParseValue(typed, false, 2);
    const cursor = cursorAfterEdit(typed, edit.indexOf('|'), clean);
    expect(`${clean.slice(0, cursor)}|${clean.slice(cursor)}`).toBe(expected);
  });

  it('finds the cursor behind the text that changed', () => {
    expect(guessCursor('12.5', '12x.5')).toBe(3);
    expect(guessCursor('12.5', '1.5')).toBe(1);
    expect(guessCursor('', '.')).toBe(1);
  });
});

it('knows texts that hold the same number', () => {
  expect(isSameNumber('12.', '12')).toBe(true);
  expect(isSameNumber('0.50', '.5')).toBe(true);
  expect(isSameNumber('', '0')).toBe(false);
  expect(isSameNumber('', '')).toBe(true);
});

it.each([
  ['5', 1, 1, '5.1'],
  ['0.01', -1, 2, '0.00'],
  ['0.1', 1, 8, '0.10000001'],
  ['0.5', -1, 0, '0'],
  ['0.30000000', -1, 8, '0.29999999'],
] as const)('steps %s by %s with precision %s to %s', (text, direction, precision, expected) => {
  expect(stepNumber(text, direction, precision)).toBe(expected);
});
