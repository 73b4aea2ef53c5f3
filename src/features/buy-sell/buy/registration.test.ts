/*
 * Checks how a card payment is matched with a purchase in the history by coin, channel, sum and
 * time. Two builders turn a count of seconds into records, and each row of the table sets one
 * payment against other payments and a history.
 */
import type { CardPayment } from '@/features/cards';
import { SECOND } from '@/lib/common/durations';
import { purchaseOf } from './registration';

jest.mock('@/platform/cardEncryptor', () => ({}));

/**
 * An explicit undefined in `more` overrides the default, which is how a row takes away `sentAt` or
 * `coin`.
 */
const payment = (sent: number, more: Partial<CardPayment> = {}): CardPayment => ({
  userId: 'ann',
  since: sent * SECOND,
  amount: '100',
  coin: 'BTC',
  id: `cd${sent}`,
  sentAt: sent * SECOND,
  ...more,
});
const purchase = (made: number, fiat_amount = '97.5', more = {}) => ({
  order_id: `buy${made}`,
  buy_coin: 'BTC',
  status: 'pending',
  channel: 'BALANCE-CARD-CHECKOUT',
  create_time: made * SECOND,
  fiat_amount,
  ...more,
});

// The sums lie around the fee limit: 100 against 97.5 is a fee of 2.5, below 10, while 39 would
// mean 61. For 10 against 8, the fee of 2 passes only thanks to the floor of 5 dollars. A purchase
// at 30 is over a minute before 100 and drops out; one at 98 doesn't.
it.each([
  ['its own', payment(100), [], [purchase(101)], 'buy101'],
  [
    'its own after a fee that is large for a small payment',
    payment(100, { amount: '10' }),
    [],
    [purchase(101, '8')],
    'buy101',
  ],
  ['none', payment(100), [], [], undefined],
  ['one by a clock that is behind', payment(100), [], [purchase(98)], 'buy98'],
  [
    'its own where the device knows of no registration',
    payment(100, { sentAt: undefined }),
    [],
    [purchase(999)],
    'buy999',
  ],
  ['none of before the payment', payment(100), [], [purchase(30)], undefined],
  ['none once it was given up', payment(100, { coin: undefined }), [], [purchase(101)], undefined],
  ['none of another coin', payment(100), [], [purchase(101, '97.5', { buy_coin: 'ETH' })], undefined],
  ['none that the balance paid', payment(100), [], [purchase(101, '97.5', { channel: 'BALANCE' })], undefined],
  ['none of another sum', payment(100), [], [purchase(101, '39')], undefined],
  ['the nearer one of two', payment(130), [payment(100)], [purchase(131), purchase(101)], 'buy131'],
  ['not that of a later payment', payment(100), [payment(130)], [purchase(131)], undefined],
  ['not that of an earlier payment', payment(130), [payment(100)], [purchase(101)], undefined],
  ['not one that is taken', payment(130), [payment(10, { purchaseId: 'buy129' })], [purchase(129)], undefined],
  [
    'one that a payment of another sum is nearer to',
    payment(100),
    [payment(130, { amount: '40' })],
    [purchase(131)],
    'buy131',
  ],
])('a payment finds %s', (_, own, others, purchases, found) => {
  expect(purchaseOf(own, [...others, own], purchases)).toBe(found);
});
