/*
 * Checks the text that reasonOf gives for a move, then the fees, arriving amounts and withdrawal
 * times that the record builders work out. The moves are made from raw answers, so each row of the
 * table also checks how the service's status word is read. The patterns pin down only the telling
 * part of a sentence, which leaves the rest of the wording free to change.
 */
import { formatWith, type Translate } from '@/core/i18n/translate';
import {
  bankPayment,
  cardDeposit,
  dollarWithdrawal,
  EOrderStatus,
  type USDHistoryRecord,
  wireDeposit,
} from '@/lib/trade/dollarMoves';
import { reasonOf } from './reasons';

/**
 * The message table is empty, so the English sentences expected below come from what formatWith
 * falls back to.
 */
const $st: Translate = (key, values) => formatWith({ locale: 'en', message: {} }, key, values);

const wire = { order_id: 'w1', amount: '500', fee: '9.99' };
const paid = { id: 'c1', payment_info: { amount: '100', fee_amount: '2.5', currency: 'USD', account_no: '1234' } };
const { Pending, Complete, Fail, EarlyCredited } = EOrderStatus;

/**
 * Has the shape of the error map that the card takes from the global config: the kind of payment,
 * then the service's code. The placeholder {message} is filled with the bank's own words, so "No."
 * gives "The bank said: No."
 */
const errors = {
  wire_withdraw_failure: { R03: 'No such account.' },
  debit_card_failure: { CARD_LIMIT: 'The bank said: {message}' },
};

// Each row holds a title, a move, the state expected and a pattern for the reason, or undefined
// where none may be given. A withdrawal with status "x" is read as failed, and so is a wire
// deposit with status "paid". In "OTHERS:Name: differs" only the first colon ends the code, so the
// text keeps its own; "OTHERS" alone leads to the general sentence.
it.each<[string, USDHistoryRecord, EOrderStatus, RegExp | undefined]>([
  ['done', dollarWithdrawal({ ...wire, status: 'success', transfer_type: 'ach' }), Complete, undefined],
  [
    'under way by ACH',
    dollarWithdrawal({ ...wire, status: 'pending', transfer_type: 'ach' }),
    Pending,
    /^It .* 3 to 5 /,
  ],
  ['under way by wire', dollarWithdrawal({ ...wire, status: 'pending' }), Pending, /^It .* 3 to 7 /],
  ['on its way from a bank', bankPayment({ ...wire, status: 'PENDING' }), Pending, /arrives in 3 to 5 /],
  [
    'on its way from a saved account',
    cardDeposit('ach')({ ...paid, status: 'PENDING' }),
    Pending,
    /arrives in 3 to 5 /,
  ],
  [
    'refused by a known code',
    dollarWithdrawal({ ...wire, status: 'x', approval_reason: 'R03' }),
    Fail,
    /^No such account\. Check/,
  ],
  [
    'refused in words',
    dollarWithdrawal({ ...wire, status: 'x', approval_reason: 'OTHERS:Name: differs' }),
    Fail,
    /^Name: differs\. Check/,
  ],
  [
    'refused without a word',
    dollarWithdrawal({ ...wire, status: 'x', approval_reason: 'OTHERS' }),
    Fail,
    /^This withdrawal didn't/,
  ],
  ['a wire sent back', wireDeposit({ ...wire, status: 'paid' }), Fail, /didn't reach your balance/],
  [
    'a card that has run out',
    cardDeposit('card')({ ...paid, status: 'FAILED', fail_reason: 'CARD_EXPIRED' }),
    Fail,
    /^Card expired\. Please/,
  ],
  [
    "a card that can't be checked",
    cardDeposit('card')({ ...paid, status: 'FAILED', fail_reason: 'THREE_D_SECURE_NOT_SUPPORTED' }),
    Fail,
    /^This card's bank doesn't support 3DS/,
  ],
  [
    "a card, in the bank's words",
    cardDeposit('card')({ ...paid, status: 'FAILED', fail_reason: 'CARD_LIMIT', fail_detail: 'No.' }),
    Fail,
    /^The bank said: No\. Please/,
  ],
  [
    'credited early',
    cardDeposit('ach')({ ...paid, status: 'EARLY_CREDIT' }),
    EarlyCredited,
    /^An early credited order/,
  ],
  [
    'an unknown code',
    cardDeposit('ach')({ ...paid, status: 'FAILED', fail_reason: 'X1' }),
    Fail,
    /^The payment failed \(X1\)\. Please/,
  ],
  [
    'a payment that bounced',
    bankPayment({ ...wire, status: 'FAILED', err_desc: 'Returned' }),
    Fail,
    /^Returned\. Please/,
  ],
])('%s', (_, move, status, reason) => {
  // Checked before the reason, so that a misread status shows up as such and not as a puzzling
  // text.
  expect(move.status).toBe(status);
  const told = reasonOf(move, errors, $st);
  if (reason) expect(told).toMatch(reason);
  else expect(told).toBeUndefined();
});

it('tells what arrives, and from when it may leave again', () => {
  // The fee comes off what is sent: 500 - 9.99 = 490.01 here, and 100 - 2.5 = 97.5 for the card
  // below.
  expect(dollarWithdrawal(wire).arrives).toBe('490.01');
  expect(cardDeposit('card')(paid).arrives).toBe('97.5');
  // A fee that the service hasn't told isn't shown as 0.
  const unknown = { fees: undefined, arrives: undefined };
  expect(bankPayment({ order_id: 'p1', amount: '5' })).toMatchObject(unknown);
  // For a card payment, a fee that isn't mentioned counts as 0 only once the payment has succeeded
  // and its amount is known. While it is pending, or without an amount, both figures stay unknown.
  const freeOfCharge = { id: 'c2', status: 'SUCCESS', payment_info: { amount: '100' } };
  expect(cardDeposit('card')(freeOfCharge)).toMatchObject({ fees: '0', arrives: '100' });
  expect(cardDeposit('card')({ ...freeOfCharge, status: 'PENDING' })).toMatchObject(unknown);
  expect(cardDeposit('card')({ ...freeOfCharge, payment_info: {} })).toMatchObject(unknown);
  // 86,400,000 milliseconds are one day. Paid at day 1 and held for 14 days, the dollars may leave
  // at day 15; a payment that is still pending has no such time yet.
  const arrived = { ...wire, status: 'SUCCEED', pay_time: 86_400_000 };
  expect(bankPayment(arrived).withdrawableTime).toBe(15 * 86_400_000);
  expect(bankPayment({ ...arrived, status: 'PENDING' }).withdrawableTime).toBeUndefined();
  const saved = { ...paid, status: 'SUCCESS', update_time: 86_400_000 };
  // Only the service knows how long a linked bank's dollars stay.
  expect(cardDeposit('ach')(saved).withdrawableTime).toBeUndefined();
  // A time given by the service is passed on as it is, with no days added.
  expect(cardDeposit('ach')({ ...saved, withdrawable_time: 5 }).withdrawableTime).toBe(5);
});
