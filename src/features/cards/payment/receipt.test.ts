/*
 * Checks the words and figures that a user reads about a card payment. Answers in the card
 * service's form go through receiptOf and then both texts, deposits go through cardDeposit to the
 * fee rate, and failures go to refusalText.
 */
import { formatWith, type Translate } from '@/core/i18n/translate';
import { refusalText } from '@/core/wallet/paymentFailures';
import { ErrorGenerate } from '@/lib/common/failure';
import { cardDeposit } from '@/lib/trade/dollarMoves';
import { cardRateText, lastFeeRate } from './cardFee';
import { arrivalText, costText, receiptOf } from './receipt';

const $st: Translate = (key, values) => formatWith({ locale: 'en', message: {} }, key, values);
const told = (payment_info?: object) => ({ id: 'cd1', status: 'SUCCESS', payment_info });

// 100 less the fee of 2.5 gives 97.50. An answer without amounts doesn't hide those of a later
// one. Without a fee, the sum that arrived can't be worked out, so the text names none, and
// without any amount the ordered 100 stands in.
it.each([
  [
    [told({ amount: '100', fee_amount: '2.5' })],
    "97.50 USD arrived on your balance. You paid 100 USD. The card's fee was 2.50 USD.",
  ],
  [
    [told(), told({ amount: '100', fee_amount: '2.5' })],
    "97.50 USD arrived on your balance. You paid 100 USD. The card's fee was 2.50 USD.",
  ],
  [[told({ amount: '100' })], 'The dollars are on your balance. You paid 100 USD.'],
  [[told(), told()], 'The dollars are on your balance. You paid 100 USD.'],
])('a payment that went through is told as far as the answers %j tell it', (answers, text) => {
  const receipt = receiptOf('100', answers);
  expect(`${arrivalText(receipt, $st)} ${costText(receipt, $st)}`).toBe(text);
});

const deposit = (status: string, amount: string, fee_amount?: string) =>
  cardDeposit('card')({ id: amount, status, payment_info: { amount, fee_amount } });

it('the fee to expect is that of the last payment that had one', () => {
  // 0.63 of 25 is 0.0252, shown as 2.5%. The failed payment's fee of 9 must not count, and the
  // successful payment of 40 names no fee.
  const deposits = [deposit('FAILED', '50', '9'), deposit('SUCCESS', '40'), deposit('SUCCESS', '25', '0.63')];
  expect(cardRateText(lastFeeRate(deposits) ?? '')).toBe('2.5%');
  expect(lastFeeRate([])).toBeUndefined();
});

// The failure's message is the same in each row, so the words depend on `mcode` in its data.
it.each([
  [{ mcode: 'AML_FAILED' }, undefined, /exceeded the limits/],
  [{ mcode: 'AML_FAILED', fail_detail: 'no' }, { AML_FAILED: 'Too much: {message}' }, /^Too much: no$/],
  [{ mcode: 'SOMETHING' }, undefined, undefined],
  [null, undefined, undefined],
])('a refusal with %j is told in our words, if there are any', (data, texts, words) => {
  const text = refusalText(ErrorGenerate.generateError(40300610, 'AML_FAILED', { data }), texts, $st);
  if (words) expect(text).toMatch(words);
  else expect(text).toBeUndefined();
});
