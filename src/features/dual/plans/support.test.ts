/*
 * Checks which contact supportOf gives for a list of accounts. Each row holds a name, the
 * accounts, the configured contacts and the expected contact, and one shared test body runs them
 * all.
 */
import { AccountType } from '@/lib/account/accountVocabulary';
import { supportOf } from './support';

const NUMBERS = { phone886: '+886 1', phone: '+1 2', email: 'help@zorvik.test' };
const { phoneNumber, email } = AccountType;

it.each([
  ['a phone of Taiwan', [{ account_type: phoneNumber, account: '+886912' }], NUMBERS, '+886 1'],
  ['another phone', [{ account_type: phoneNumber, account: '+1555' }], NUMBERS, '+1 2'],
  [
    'a phone, where nobody takes calls',
    [{ account_type: phoneNumber, account: '+1555' }],
    { ...NUMBERS, phone: '' },
    NUMBERS.email,
  ],
  [
    'an email first',
    [
      { account_type: email, account: 'a@b.c' },
      { account_type: phoneNumber, account: '+1' },
    ],
    NUMBERS,
    NUMBERS.email,
  ],
  ['no accounts yet', undefined, NUMBERS, NUMBERS.email],
])('%s', (_, accounts, numbers, contact) => {
  // No phone number in NUMBERS equals the email address, so comparing the contact with it is
  // enough to tell which isPhone to expect.
  expect(supportOf(accounts, numbers)).toEqual({ contact, isPhone: contact !== NUMBERS.email });
});
