/*
 * Checks what the device remembers of card payments, and how chargeOf matches an order without an
 * answer to a deposit. The first test sends payments through the storage, with overlapping calls.
 * The others hand plain lists to worthKeeping and chargeOf, with times set around NOW.
 */
import { firstValueFrom } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { DAY, MINUTE, SECOND } from '@/lib/common/durations';
import { cardDeposit } from '@/lib/trade/dollarMoves';
import { chargeOf } from './hiddenPayments';
import { beginPayment, type CardPayment, notePayment, paymentsOf, worthKeeping } from './storedPayments';

const NOW = 1_800_000_000_000;
const payment = (since: number, more: Partial<CardPayment> = {}): CardPayment => ({
  userId: 'ann',
  amount: '100',
  since,
  ...more,
});

test('each step of a payment is kept for its own user', async () => {
  // Both may begin in the same millisecond. beginPayment then counts `since` up by one, and the
  // notes below need that to tell the two apart.
  const [first, second] = await Promise.all(['100', '40'].map((amount) => beginPayment({ userId: 'ann', amount })));
  await beginPayment({ userId: 'ben', amount: '7' });
  if (!first || !second) throw new Error('nothing began');
  await Promise.all([notePayment(first, { id: 'cd1' }), notePayment(second, { id: 'cd2' })]);
  // `first` still has no id here. The news is merged into the stored payment and not into this
  // argument, so the id noted before survives.
  await notePayment(first, { sentAt: 5 });
  expect(await paymentsOf('ann')).toEqual([
    { ...first, id: 'cd1', sentAt: 5 },
    { ...second, id: 'cd2' },
  ]);
  // A payment that was removed with its user's account isn't stored again.
  await LocalStorageManager.removeItem(LocalStorageKey.KEY_HIDDEN_CARD_PAYMENTS);
  // notePayment only replaces a payment that it finds in the list. The list stays empty here, and
  // an empty list removes the key.
  await notePayment(first, { isTold: true });
  expect(await firstValueFrom(LocalStorageManager.get(LocalStorageKey.KEY_HIDDEN_CARD_PAYMENTS))).toBeNull();
});

// Seven days is the limit for all payments, and one hour for those that have ended, unless an open
// one is left.
test.each([
  ['one that is under way', [payment(NOW - 6 * DAY)], 1],
  ['nothing for ever', [payment(NOW - 8 * DAY)], 0],
  ['what has just ended', [payment(NOW - MINUTE, { isTold: true })], 1],
  ['nothing that has ended long ago', [payment(NOW - DAY, { isTold: true })], 0],
  [
    'what has ended, as long as another may take its purchase',
    [payment(NOW - DAY, { isTold: true }), payment(NOW - DAY)],
    2,
  ],
])('the device keeps %s', (_, payments, count) => {
  expect(worthKeeping(payments, NOW)).toHaveLength(count);
});

const deposit = (id: string, create_time: number, amount = '100') =>
  cardDeposit('card')({ id, create_time, status: 'PENDING', payment_info: { amount } });
const later = (seconds: number) => NOW + seconds * SECOND;

// In the "nearest" row, deposit a is 31 seconds from the own payment but 1 from the other, so it
// goes to the other, and b is left. In the "refused" row, the other payment is nearer but has been
// told, so it no longer competes.
test.each([
  ['is the one of its sum', payment(NOW), [], [deposit('a', later(1), '40'), deposit('b', later(2))], 'b'],
  ['is none of an earlier day', payment(NOW), [], [deposit('a', NOW - DAY)], undefined],
  [
    'is none that another one is',
    payment(NOW),
    [payment(later(-9), { id: 'a' })],
    [deposit('a', later(-8))],
    undefined,
  ],
  [
    'is the one nearest to it',
    payment(NOW),
    [payment(later(30))],
    [deposit('a', later(31)), deposit('b', later(1))],
    'b',
  ],
  ['is no refused one', payment(NOW), [payment(later(-3), { isTold: true })], [deposit('a', later(-2))], 'a'],
  ['never arrived', payment(NOW), [payment(later(30))], [deposit('a', later(31))], undefined],
])('a payment whose order got no answer %s', (_, own, others, deposits, id) => {
  expect(chargeOf(own, [...others, own], deposits)).toBe(id);
});
