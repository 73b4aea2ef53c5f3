/*
 * Checks how followCharge judges a payment as time passes, with a mocked requestCharge and a fake
 * clock. The tests subscribe first and set the answers afterwards, which works because the first
 * request goes out after two seconds. The progress collects in heard, and states reduces it to the
 * names.
 */
import { NEVER, of, throwError } from 'rxjs';
import { MINUTE } from '@/lib/common/durations';
import { type CardCharge, requestCharge } from '@/lib/trade/cards';
import { type ChargeProgress, followCharge } from './charge';

jest.mock('@/lib/trade/cards', () => ({ requestCharge: jest.fn() }));
const answer = requestCharge as jest.Mock;

const PENDING: CardCharge = { id: 'cd1', status: 'PENDING' };
const AT_BANK: CardCharge = {
  ...PENDING,
  payment_info: { required_action: { redirect_url: 'https://bank.test/confirm' } },
};

let heard: ChargeProgress[];
const states = () => heard.map(({ state }) => state);
const start = (action_type: CardCharge['action_type']) =>
  followCharge({ id: 'cd1', action_type }).subscribe((progress) => heard.push(progress));

// The fake clock has to be in place before a test subscribes, since followCharge notes the time at
// once and sets its first timer.
beforeEach(() => {
  jest.useFakeTimers();
  heard = [];
});
afterEach(() => jest.useRealTimers());

it('asks on when answers are lost or never come, and hears the end', () => {
  start('cvv_required');
  answer.mockReturnValueOnce(throwError(() => new Error('lost')));
  answer.mockReturnValueOnce(NEVER);
  answer.mockReturnValue(of({ ...PENDING, status: 'SUCCESS' }));
  // The first request fails at 2 s. The second starts at 4 s and is given up after 10 s, so the
  // third goes out at 16 s. That is within the 20 s of patience, so "unknown" doesn't occur.
  jest.advanceTimersByTime(16_000);
  expect(states()).toEqual(['pending', 'pending', 'paid']);
});

it('never calls a payment failed that is still under way, and hears its end however long that takes', () => {
  start('cvv_required');
  answer.mockReturnValue(of(PENDING));
  jest.advanceTimersByTime(MINUTE);
  // An answer at exactly 20 s still counts as "pending"; the one at 22 s is the first "unknown".
  // From then on the requests come 15 s apart.
  expect(new Set(states())).toEqual(new Set(['pending', 'unknown']));
  jest.advanceTimersByTime(600 * MINUTE);
  expect(states().at(-1)).toBe('unknown');
  answer.mockReturnValue(of({ ...PENDING, status: 'SUCCESS' }));
  jest.advanceTimersByTime(MINUTE);
  expect(states().at(-1)).toBe('paid');
});

it('waits for the bank as long as people need, also while the app sleeps', () => {
  start('three_d_secure_required');
  answer.mockReturnValue(of(AT_BANK));
  // Longer than the 15 minutes of patience for a bank, but that time counts from the last answer,
  // and each answer here renews it.
  jest.advanceTimersByTime(20 * MINUTE);
  expect(heard.at(-1)).toMatchObject({ state: 'pending', bankPage: 'https://bank.test/confirm' });
  // No timer runs on a sleeping phone.
  jest.setSystemTime(Date.now() + 60 * MINUTE);
  // An end is judged before the patience, so the hour without an answer doesn't make it "unknown".
  answer.mockReturnValue(of({ ...PENDING, status: 'FAILED', fail_reason: 'THREE_D_SECURE_ACTION_EXPIRED' }));
  jest.advanceTimersByTime(2000);
  expect(states().at(-1)).toBe('failed');
});
