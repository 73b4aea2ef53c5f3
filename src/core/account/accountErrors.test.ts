/*
 * Checks the texts a user reads for failures. Tables of codes, messages and data go through the
 * parsers of accountErrors, and each result is compared with an exact string or pattern. Most
 * cases translate with a function that echoes the key, so they test which key is chosen and not
 * its wording. The last table gets its failures from real requests to a test server, and also
 * covers the text for trades.
 */
import { firstValueFrom } from 'rxjs';
import { ErrorGenerate } from '@/lib/common/failure';
import { request } from '@/lib/common/request';
import { installTestDependency, type TestAnswer, TestServer } from '@/lib/common/testing';
import { ParseErrorUtils } from '@/lib/trade/serverErrors/ParseErrorUtils';
import { formatWith, type Translate } from '../i18n/translate';
import { AppState, type AppStore } from '../store/AppState';
import { parseCodeErrorTips, parseErrorTips, parseInviteError } from './accountErrors';

/**
 * Gives back the key, followed by any values as JSON, so an expected text shows both the chosen
 * key and the numbers passed with it.
 */
const translate: Translate = (key, values) => (values ? `${key} ${JSON.stringify(values)}` : key);
const failed = (code: number | string, message = '', data?: unknown) =>
  ErrorGenerate.generateError(code, message, { data });

// Without `incr_ex` the lock lasts 1800 seconds, told as 30 minutes; 61 seconds are rounded up to
// 2. For -8209, a `lock_start` of 0 tells the attempts left, another value the lock time.
// 'ERR_NETWORK' has to be matched as a string, because Number() makes it NaN, which finds nothing
// in the tables of codes.
it.each<[unknown, string]>([
  [undefined, 'Unknown error'],
  ['as it is', 'as it is'],
  [failed(-4209), 'verification_code_error'],
  [failed(-109907), 'account_locked_error_signIn {"time":30}'],
  [failed(-109907, '', { incr_ex: 61 }), 'account_locked_error_signIn {"time":2}'],
  [failed(-8209, '', { lock_start: 0, un_used: 2 }), 'account_verify_error {"times":2}'],
  [failed(-8209, '', { lock_start: 1, un_used: 0 }), 'account_locked_error_signIn {"time":30}'],
  [failed(-4212, 'wrong, type=sms'), 'sms_verify_code_error'],
  [failed(-99900, 'unexpected response: Network Error'), 'network_error.'],
  [failed('ERR_NETWORK', 'Network Error'), 'network_error'],
  [failed(40101612, 'no token'), 'account_sign_expired'],
  [failed(-1234, 'abc'), '-1234: abc'],
])('tells %j as "%s"', (error, text) => {
  expect(parseErrorTips(translate, error)).toBe(text);
});

it.each([
  [0, '1 minute.'],
  [60, '1 minute.'],
  [61, '2 minutes.'],
])('an account that is locked for %s seconds is so for %s', (incr_ex, time) => {
  // The real formatter is needed here: the parser only passes a number, and "minute" or "minutes"
  // is chosen while formatting.
  const inEnglish: Translate = (key, values) => formatWith({ locale: 'en', message: {} }, key, values);
  const told = parseErrorTips(inEnglish, failed(-109907, '', { incr_ex }));
  expect(told).toBe(`Too many failed attempts. This account is locked for ${time}`);
});

// The two texts differ just for -100501, which below a field for a code can only mean that code;
// elsewhere it falls through to the code and message.
it.each([
  [-100501, 'abc', '-100501: abc', 'verification_code_error'],
  [-4212, 'type=email', 'email_verify_code_error', 'email_verify_code_error'],
  [40300400, 'type=sms', 'sms_verify_code_error', 'sms_verify_code_error'],
  [-1234, 'abc', '-1234: abc', '-1234: abc'],
])('tells the refusal %s (%s) as "%s", and below a field for a code as "%s"', (code, message, text, fieldText) => {
  const refusal = failed(code, message);
  expect([parseErrorTips(translate, refusal), parseCodeErrorTips(translate, refusal)]).toEqual([text, fieldText]);
});

it('finds the wrong one of several codes in the words of the service, not in their translation', () => {
  // `message` and `serverMessage` differ on purpose: a search for "type=otp" in `message` would
  // find nothing and give the general verification_code_error.
  const error = { ...failed(-4212, 'translated'), serverMessage: 'type=otp' };
  expect(parseErrorTips(translate, error)).toBe('withdraw_code_verify_failed_google');
  expect(parseInviteError(translate, failed(-20002))).toBe('fill_referrals_error_had_bound');
});

it('tells a refused referral code that has no text of its own with the code for support', () => {
  // parseInviteError doesn't hand `translate` on to tellRefusal, so the language has to come from
  // the store.
  AppState.store = { getState: () => ({ localeData: { locale: 'en', message: {} } }) } as unknown as AppStore;
  const told = (message: string) =>
    parseInviteError(translate, ErrorGenerate.envelopeError({ code: -1234, message }, ''));
  expect(told('This code is paused')).toBe('This code is paused. Code for support: -1234');
  expect(told('INVITE_PAUSED')).toMatch(/^That didn't work\..* -1234$/);
});

it.each<[string, TestAnswer, string, string]>([
  ['a gateway that is down', { status: 502, body: '<html>' }, 'plain', 'outcome_unknown'],
  ['a page in place of an answer', { status: 404, body: '<html>' }, 'plain', 'plain'],
  [
    'a service that no longer waits',
    { body: { code: 50401800, message: 'request_time_out' } },
    'plain',
    'outcome_unknown',
  ],
  ['a refusal without words', { body: { code: -5 } }, 'plain', 'plain'],
  ['a refusal in words', { body: { code: -5, message: 'No more today' } }, '-5: No more today', 'No more today'],
])('nobody reads the technical words of %s', async (_, answer, accountText, tradeText) => {
  // Failures told in these words appear without a code in front, which is why the expected account
  // text is exactly "plain".
  installTestDependency({ tellFailure: () => 'plain' });
  new TestServer(() => answer);
  const error = await firstValueFrom(request('GET', 'https://api/x')).catch((failure) => failure);
  expect(parseErrorTips(translate, error)).toBe(accountText);
  expect(ParseErrorUtils.parseTradeError(error, translate)).toContain(tradeText);
});
