/*
 * Checks how purchases by card are joined with the payments that brought their dollars, and how an
 * order becomes the texts of the history. Orders and payments are built by small helpers, go
 * through withCardPayments and then purchase, and just the shown amounts are compared.
 */
import { formatWith, type Translate } from '@/core/i18n/translate';
import { cardDeposit } from '@/lib/trade/dollarMoves';
import { PaymentMethodChannel } from '@/lib/trade/wireOneStep';
import { withCardPayments } from './cardPayments';
import { purchase } from './orderTexts';

// Jest moves this call above the imports, so a module that imports the encryptor gets this empty
// object.
jest.mock('@/platform/cardEncryptor', () => ({}));

const $st: Translate = (key, values) => formatWith({ locale: 'en', message: {} }, key, values);

const paid = (create_time: number, amount: string, fee_amount: string, status = 'SUCCESS') =>
  cardDeposit('card')({ id: `cd${create_time}`, create_time, status, payment_info: { amount, fee_amount } });
const bought = (
  create_time: number,
  fiat_amount: string,
  channel: string = PaymentMethodChannel.BALANCE_CARD_CHECKOUT,
) => ({
  order_id: `buy${create_time}`,
  buy_coin: 'BTC',
  status: 'success',
  create_time,
  fiat_amount,
  channel,
});

it('a purchase by card names what the card paid, its fee and what arrived', () => {
  const payments = [
    paid(60, '20', '0.5', 'PENDING'),
    paid(50, '100', '3'),
    paid(30, '100', '2.5'),
    paid(10, '100', '2.5'),
    paid(5, '40', '1'),
  ];
  // The purchase at 41 can't take the payment at 50, which is later, so it takes the one at 30.
  // That one is then used up, and the purchase at 31 gets the payment at 10.
  const orders = [
    bought(61, '19.5'),
    bought(41, '97.5'),
    bought(31, '97.5'),
    bought(20, '40'),
    bought(12, '97.5', 'BALANCE'),
    bought(4, '39'),
  ];
  const shown = withCardPayments(orders, payments).map((order) => purchase(order, {}, $st));
  expect(shown.map(({ given, cardFee, arrived }) => [given, cardFee, arrived])).toEqual([
    // The card hasn't paid yet.
    ['20 USD', undefined, undefined],
    ['100 USD', '2.50 USD', '97.50 USD'],
    ['100 USD', '2.50 USD', '97.50 USD'],
    // Some services name what was paid.
    ['40 USD', '1 USD', '39 USD'],
    ['97.50 USD', undefined, undefined],
    // The payment of this purchase isn't known.
    ['39 USD', undefined, undefined],
  ]);
});

// A purchase from a linked bank account can have a state of its bank.
it.each([
  ['pending', '0.00076993 BTC'],
  ['EARLY_CREDIT', '0.00076993 BTC'],
  ['success', '0.000769933977581 BTC'],
])('a purchase whose state is %s names %s', (status, received) => {
  const order = { ...bought(1, '50', PaymentMethodChannel.ACH), status, buy_amount: '0.000769933977581' };
  // Just "success" gives the exact amount. EARLY_CREDIT isn't pending, but it is shortened too.
  expect(purchase(order, {}, $st).received).toBe(received);
});
