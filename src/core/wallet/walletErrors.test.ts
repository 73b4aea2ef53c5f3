/*
 * Checks the texts for failed withdrawals and cancellations, from the built refusal to the
 * finished English sentence.
 */
import { ErrorGenerate } from '@/lib/common/failure';
import { formatWith, type Translate } from '../i18n/translate';
import { AppState, type AppStore } from '../store/AppState';
import { cancelErrorText, withdrawErrorText } from './walletErrors';

const localeData = { locale: 'en', message: {} };
const $st: Translate = (key, values) => formatWith(localeData, key, values);

beforeEach(() => {
  AppState.store = { getState: () => ({ localeData }) } as unknown as AppStore;
});

const refusal = (message: string, code = 40_300_600) => ErrorGenerate.envelopeError({ code, message }, '');

// The words can be bare or inside JSON within the message. The inner code 7 isn't the one expected
// at the end: that is 40300600, from the refusal itself.
it.each([
  ['TAPI_WALLET_INVALID_OPERATION', /^This can't be changed/],
  ['{"code":7,"message":"TAPI_WALLET_OVERLOAD"}', /^We're very busy/],
  ['{"code":7, "message": "The network is being updated.","data":{}}', /^The network is being updated\. .*40300600$/],
  ['refused: {"message":""}', /^That didn't work.*40300600$/],
  ['TAPI_WALLET_SOMETHING_NEW', /^That didn't work.*40300600$/],
  ['Not now', /^Not now\. .*40300600$/],
])('a refusal in the words %s is told plainly', (words, told) => {
  expect(withdrawErrorText(refusal(words), $st)).toMatch(told);
});

// The first and last rows share the code -8 but expect different texts, so the words must decide.
// Words that aren't a known name are shown as they are, followed by the code.
it.each([
  ['TAPI_WALLET_INVALID_OPERATION', -8, "This can't be changed anymore."],
  ['TAPI_WALLET_PARAMETER_ERROR', -9, 'Please try again, or contact support.'],
  ['Ask support to cancel it.', -8, 'Ask support to cancel it. Code for support: -8'],
])('why a withdrawal can’t be canceled is told by the words %s, whatever the code', (words, code, told) => {
  expect(cancelErrorText(refusal(words, code), $st)).toBe(told);
});
