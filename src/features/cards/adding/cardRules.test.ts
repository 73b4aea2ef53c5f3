/*
 * Checks how card fields are written, read and judged by tables of examples, against a fixed time
 * instead of the clock.
 */
import { readExpiry, writeExpiry, writeNumber, wrongCard } from './cardRules';

/**
 * Months count from 0, so this is 30 December 2026: 01/26 is long past but still in the current
 * year, and the year is 2026 in every time zone.
 */
const NOW = Date.UTC(2026, 11, 30);

test.each([
  ['1', '', '1'],
  ['12', '1', '12/'],
  // The slash goes with the digit before it, and doesn't come back.
  ['12', '12/', '1'],
  ['12/', '12/2', '12'],
  ['129', '12', '12/9'],
  ['12/2029', '', '12/29'],
  ['1', '12', '1'],
])('the expiry %s after %s reads %s', (text, before, expiry) => {
  expect(writeExpiry(text, before)).toBe(expiry);
});

test.each([
  ['12/29', { month: 12, year: 2029 }],
  // The card service knows whether the month has passed.
  ['01/26', { month: 1, year: 2026 }],
  ['13/29', undefined],
  ['00/29', undefined],
  ['12/25', undefined],
  ['12/2', undefined],
])('the expiry %s stands for %j', (text, expiry) => expect(readExpiry(text, NOW)).toEqual(expiry));

test.each([
  ['4242 4242 4242 4242', undefined],
  ['3742 4242 4242 4242', 'card_wrong_network'],
  ['', 'card_wrong_network'],
  ['4242 4242 4242 424', 'card_wrong_number'],
])('the number "%s" is told %s', (number, problem) => {
  // The other fields are right, so only the number can fail. toEqual ignores undefined keys, which
  // lets { number: undefined } stand for a card without mistakes.
  const rest = { name: 'Alex Sample', expiry: '12/29', cvv: '123' };
  expect(wrongCard({ ...rest, number }, NOW)).toEqual({ number: problem });
});

// The first text has 17 digits and loses the last one; the second is in Arabic-Indic digits, which
// have to come out as 0 to 9.
it.each([' 4242-42424242 42421', '٤٢٤٢٤٢٤٢٤٢٤٢٤٢٤٢'])('writes the number "%s" in groups', (text) =>
  expect(writeNumber(text)).toBe('4242 4242 4242 4242'),
);
