/*
 * Tests how a payment's check, its order and the user's leaving work together in
 * `createPaymentOrder`, with the four requests mocked. Each test starts with a check that passes
 * at once, an order that arrives at once and a fresh `left` subject, then overrides the one step
 * it is about. Emitting on `left` stands for leaving the page.
 */
import { NEVER, of, Subject } from 'rxjs';
import { cancelPayment, createAMLTask, createPaymentIntent, queryAMLTask } from '@/lib/trade/api/dollarCalls';
import { createPaymentOrder, PaymentRejected } from './paymentOrder';

jest.mock('@/lib/trade/api/dollarCalls', () => ({
  cancelPayment: jest.fn(),
  createAMLTask: jest.fn(),
  createPaymentIntent: jest.fn(),
  queryAMLTask: jest.fn(),
}));

const ORDER = { order_id: 'o1', channel_client_secret: 's1' };
const PAYMENT = { kind: 'DEPOSIT', amount: '25' } as const;

let left: Subject<void>;
beforeEach(() => {
  // Resetting also drops the mocked answers, so the defaults below have to be set again before
  // each test.
  jest.resetAllMocks();
  left = new Subject();
  jest.mocked(createAMLTask).mockReturnValue(of({ id: 'c1', result: 'PASSED' }));
  jest.mocked(createPaymentIntent).mockReturnValue(of(ORDER));
  jest.mocked(cancelPayment).mockReturnValue(of({}));
});

it('orders nothing that the check refuses, or hasn’t decided when people leave', async () => {
  jest.mocked(createAMLTask).mockReturnValueOnce(of({ id: 'c1', result: 'REJECTED', rejectTags: ['MANUAL_REJECT'] }));
  await expect(createPaymentOrder(PAYMENT, left)).rejects.toEqual(new PaymentRejected(['MANUAL_REJECT']));
  jest.mocked(createAMLTask).mockReturnValueOnce(of({ id: 'c1' }));
  jest.mocked(queryAMLTask).mockReturnValue(NEVER);
  const undecided = createPaymentOrder(PAYMENT, left);
  // The task has no result yet, so the check is still waiting for its first timer tick. Leaving
  // ends it without a value, which gives undefined and no order.
  left.next();
  expect(await undecided).toBeUndefined();
  expect(createPaymentIntent).not.toHaveBeenCalled();
});

it('cancels an order whose purchase fails, or that arrives after people have left', async () => {
  expect(await createPaymentOrder({ ...PAYMENT, prepare: async () => {} }, left)).toBe(ORDER);
  expect(cancelPayment).not.toHaveBeenCalled();

  const refuse = () => Promise.reject('no purchase');
  await expect(createPaymentOrder({ ...PAYMENT, prepare: refuse }, left)).rejects.toBe('no purchase');
  expect(cancelPayment).toHaveBeenCalledTimes(1);

  const leave = async () => left.next();
  expect(await createPaymentOrder({ ...PAYMENT, prepare: leave }, left)).toBeUndefined();
  expect(cancelPayment).toHaveBeenCalledTimes(2);

  const answer = new Subject<typeof ORDER>();
  jest.mocked(createPaymentIntent).mockReturnValueOnce(answer);
  const late = createPaymentOrder(PAYMENT, left);
  // These turns let the passed check resume the function, so that it subscribes to `answer`. A
  // Subject doesn't replay: an order emitted earlier would be lost and `late` would never settle.
  await Promise.resolve();
  await Promise.resolve();
  left.next();
  answer.next(ORDER);
  expect(await late).toBeUndefined();
  expect(cancelPayment).toHaveBeenCalledTimes(3);
});
