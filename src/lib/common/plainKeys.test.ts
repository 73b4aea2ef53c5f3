/*
 * Checks that digits and signs typed on keyboards of other languages become plain ones: each row
 * gives a title, the typed text and the expected text. Letters, curly quotes, emoji and ½ must
 * come out unchanged.
 */
import { digitsIn, plainKeys } from './plainKeys';

const TEN = '0123456789';

test.each([
  ['Egyptian Arabic', '٠١٢٣٤٥٦٧٨٩', TEN],
  ['Persian', '۰۱۲۳۴۵۶۷۸۹', TEN],
  ['Hindi', '०१२३४५६७८९', TEN],
  ['Bengali', '০১২৩৪৫৬৭৮৯', TEN],
  ['Burmese', '၀၁၂၃၄၅၆၇၈၉', TEN],
  ['Japanese', '０１２３４５６７８９', TEN],
  ['a Persian fraction', '۰٫۵', '0.5'],
  ['a long Arabic sum', '١٬٢٣٤٫٥', '1,234.5'],
  ['a comma key of its own', '١،٥', '1,5'],
  ['a sum below zero', '−１２。５', '-12.5'],
  ['words', 'Ärger, “no” 👍½', 'Ärger, “no” 👍½'],
])('%s', (_, typed, plain) => {
  expect(plainKeys(typed)).toBe(plain);
});

test('a code is read from whatever stands around it', () => {
  expect(digitsIn(' ۱۲۳-۴۵۶ ')).toBe('123456');
});
