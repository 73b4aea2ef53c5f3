/*
 * Checks where a long text is cut and which empty lines are dropped.
 */
import { folded, withoutGaps } from './folded';

const letters = (count: number) => 'a'.repeat(count);

// The room is 160 characters in lines of 40. For example, 110 letters use up three lines and the
// empty line the fourth, so the 50 letters after it are left out.
it.each([
  [letters(160), letters(160)],
  [letters(161), letters(160)],
  [`${letters(159)}😀`, letters(159)],
  ['a\nb\nc\nd\ne', 'a\nb\nc\nd'],
  ['a\nb\nc\nd', 'a\nb\nc\nd'],
  [`${letters(110)}\n\n${letters(50)}`, letters(110)],
  [`${letters(120)}\n${letters(50)}`, `${letters(120)}\n${letters(40)}`],
])('%j is folded to %j', (text, start) => {
  expect(folded(text, 160)).toBe(start);
});

it('a text has one empty line in a row at most, and is never folded for nothing', () => {
  expect(withoutGaps('Buy\n\n \n\u200B\n\t\nnow\nor\n\nnever\n\n\n')).toBe('Buy\n\nnow\nor\n\nnever');
  expect(withoutGaps('Buy\u2028\u2028\r\n\u2800\n\u3164\nnow\u0085or never')).toBe('Buy\n\nnow\nor never');
  expect(folded(letters(9999), Number.POSITIVE_INFINITY)).toBe(letters(9999));
});
