/*
 * Tests the rules that need no screen: which limit an amount breaks, how a service's record
 * becomes an account, and which text a failure gets. The functions take their translator and texts
 * as arguments or work on plain records, so tables of cases are enough.
 */
import { formatWith, type Translate } from '@/core/i18n/translate';
import type { LinkedBankRecord } from '@/lib/trade/api/linkedBankCalls';
import { toAchAccount } from './achAccount';
import { type AchLimits, amountProblem } from './achLimits';
import { getAchFailedDesc, linkFailureText, paymentRefusalText } from './failureTexts';

/**
 * No messages are loaded, so the texts expected below are those that `formatWith` gives without
 * any.
 */
const $st: Translate = (key, values) => formatWith({ locale: 'en', message: {} }, key, values);

/**
 * The quota lies between the two other limits, which shows their order: 5000.01 breaks both the
 * quota and the maximum, and the text about the quota wins. Once the quota is 9000, the same
 * amount gets the range.
 */
const limits: AchLimits = { min: '10', max: '5000', quota: '800', tip: '(up to $1,000 in 10 days)' };
// The limits themselves are allowed: 10 and 800 pass, 9.99 and 800.01 don't. In the last case the
// minimum falls back to 0, so 0.5 passes.
it.each<[string, AchLimits, RegExp | undefined]>([
  ['0', limits, /^Enter an amount/],
  ['9.99', limits, /\$10 to \$5,000/],
  ['5000.01', limits, /up to \$800 right now/],
  ['5000.01', { ...limits, quota: '9000' }, /\$10 to \$5,000/],
  ['10', limits, undefined],
  ['800', limits, undefined],
  ['800.01', limits, /up to \$800 right now \(up to/],
  // A limit that isn't known doesn't count: the service checks the payment again.
  ['4000', { ...limits, quota: undefined }, undefined],
  ['0.5', { tip: '' }, undefined],
])('%s dollars within %j', (amount, within, problem) => {
  const told = amountProblem(amount, within, $st);
  if (problem) expect(told).toMatch(problem);
  else expect(told).toBeUndefined();
});

// A status without an entry in `STATES` counts as rejected, and a record without a number shows
// eight asterisks.
it.each<[Partial<LinkedBankRecord>, string, string]>([
  [{ status: 'PENDING' }, 'Pending', 'My Bank ********'],
  [{ status: 'SUCCESS', account_number: '****6789' }, 'Approved', 'My Bank ****6789'],
  [{ status: 'REAUTHENTICATION' }, 'Expired', 'My Bank ********'],
  [{ status: 'VERIFY_REQUIRED' }, 'Rejected', 'My Bank ********'],
  [{ status: 'A_NEW_WORD' }, 'Rejected', 'My Bank ********'],
])('an account that the service tells as %j is %s', (record, state, name) => {
  const account = toAchAccount({ id: 'a1', plaid_info: { plaid_institution_name: 'My Bank' }, ...record });
  expect(account).toMatchObject({ state, name });
});

describe('failures', () => {
  const refused = (mcode?: string) => ({ code: 1, message: 'In plain words', path: '', data: { mcode } });
  // Holds a single code, so that other codes show what happens when the configuration has texts
  // but not the one needed.
  const texts = { RISK_DENIED: 'Too risky.' };

  it.each([
    ['CIRCLE_ACH_TRY_TOO_MUCH', undefined, /24 hours/],
    // Texts of the configuration replace all texts that the app has.
    ['CIRCLE_ACH_TRY_TOO_MUCH', texts, /\(CIRCLE_ACH_TRY_TOO_MUCH\)/],
    [undefined, texts, /^In plain words$/],
  ])('of a link with the word %s', (mcode, table, told) => {
    // A code without a text still appears in the general message. Without a code, the failure's
    // own message is shown.
    expect(linkFailureText(refused(mcode), table, $st)).toMatch(told);
  });

  it('of a review name the reason, and without one the name on the account', () => {
    // The three reasons take three ways: a configured text, the general text with the code, and
    // the default for no reason, which ignores `texts`.
    const told = ['RISK_DENIED', 'NEWER', undefined].map((reason) => getAchFailedDesc(reason, texts, $st));
    expect(told).toEqual([
      'Too risky.',
      expect.stringContaining('(NEWER)'),
      expect.stringMatching(/name doesn't match/),
    ]);
  });

  it('of a payment always say something', () => {
    expect(paymentRefusalText('CIRCLE_BALANCE_NOT_ENOUGH', undefined, $st)).toMatch(/^Insufficient balance/);
    // Configured texts rule out the app's own text for this code, so the general error is left.
    expect(paymentRefusalText('CIRCLE_BALANCE_NOT_ENOUGH', texts, $st)).toMatch(/^Unknown error/);
  });
});
