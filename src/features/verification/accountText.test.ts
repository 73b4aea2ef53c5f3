/*
 * Pins down how a typed or pasted text becomes what an account field shows, and how that shown
 * text then becomes the account's name. Also covers picking a code out of a longer text and
 * shortening an e-mail address.
 */
import { AccountCode } from '@/core/account/accountChecks';
import { accountName, codeIn, shownAccount } from './accountText';
import { maskEmail } from './maskEmail';

const { EMAIL, PHONE_NUMBER } = AccountCode;

test.each([
  ['+1 (202) 555-0187', '2025550187', '+12025550187'],
  ['202 555 0187', '2025550187', '+12025550187'],
  [' +12025550187', '2025550187', '+12025550187'],
  ['1-202-555-0187', '2025550187', '+12025550187'],
  ['call me', '', '+1'],
  ['+', '+', '+1+'],
  ['+۱ ۲۰۲ ۵۵۵ ۰۱۸۷', '2025550187', '+12025550187'],
  ['+44 20 7946 0018', '+442079460018', '+1+442079460018'],
])('a phone field takes "%s" as "%s"', (text, shown, name) => {
  expect(shownAccount(PHONE_NUMBER, text, '1')).toBe(shown);
  // The name is built from the shown text, not from the pasted one. That is why "+44 20 7946 0018"
  // under area code 1 keeps its plus and ends as "+1+442079460018".
  expect(accountName(PHONE_NUMBER, shown, '1')).toBe(name);
});

test('an e-mail field takes a text as it is', () => {
  expect(shownAccount(EMAIL, ' +1ann@zorvik.test ', '1')).toBe(' +1ann@zorvik.test ');
});

test.each([
  ['123 456', '123456'],
  ['Your code is 048213. It is good for 10 minutes.', '048213'],
  ['12ab', '12'],
  ['১২৩৪৫৬', '123456'],
])('a code field takes "%s" as "%s"', (text, code) => expect(codeIn(text)).toBe(code));

test.each([
  ['annette@zorvik.test', 'ann****@zorvik.test'],
  ['al@zorvik.test', 'al****@zorvik.test'],
])('%s is shortened to %s', (email, shown) => expect(maskEmail(email)).toBe(shown));
