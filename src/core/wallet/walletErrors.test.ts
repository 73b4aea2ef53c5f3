import { ErrorGenerate } from '@/lib/common/failure';
import { formatWith, type Translate } from '../i18n/translate';
import { withdrawErrorText } from './walletErrors';

const $st: Translate = (key, values) => formatWith({ locale: 'en', message: {} }, key, values);

it.each([
  ['TAPI_WALLET_INVALID_OPERATION', /^This can't be changed/],
  ['{"code":7,"message":"TAPI_WALLET_OVERLOAD"}', /^We're very busy/],
  ['{"code":7, "message": "The network is being updated.","data":{}}', /^The network is being updated\.$/],
  ['refused: {"message":""}', /^That didn't work/],
  ['Not now', /^Not now$/],
])('a refusal in the words %s is told plainly', (words, told) => {
  expect(withdrawErrorText(ErrorGenerate.envelopeError({ code: 40_300_600, message: words }, ''), $st)).toMatch(told);
});
