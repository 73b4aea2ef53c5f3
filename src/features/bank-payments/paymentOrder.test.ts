import { of, Subject, throwError } from 'rxjs';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import * as calls from '@/lib/trade/api/dollarCalls';
import { createPaymentOrder, PaymentRejected } from './paymentOrder';

jest.mock('@/lib/trade/api/dollarCalls');
const { createAMLTask, queryAMLTask, createPaymentIntent, cancelPayment } = jest.mocked(calls);

const ORDER = { order_id: 'o1', channel_client_secret: 's' };
const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);

let left: Subject<void>;
const pay = () => createPaymentOrder({ kind: 'DEPOSIT', amount: '25' }, left);

beforeEach(() => {
  jest.useFakeTimers();
  jest.resetAllMocks();
  left = new Subject();
  createAMLTask.mockReturnValue(of({ id: 't1' }));
  queryAMLTask.mockReturnValue(of({ id: 't1' }));
  createPaymentIntent.mockReturnValue(of(ORDER));
  cancelPayment.mockReturnValue(of({}));
});
afterEach(() => jest.useRealTimers());

it('waits for the verdict, however long it takes, and orders once', async () => {
  const order = pay();
  await pass(600);
  expect(createPaymentIntent).not.toHaveBeenCalled();
  queryAMLTask.mockReturnValue(of({ id: 't1', result: 'PASSED' }));
  await pass(1);
  expect(await order).toBe(ORDER);
  expect(createPaymentIntent.mock.calls).toEqual([[{ task_id: 't1', amount: '25', type: 'DEPOSIT' }]]);
});

it('asks no more, and orders nothing, once the user has left', async () => {
  const order = pay();
  await pass(3);
  left.next();
  expect(await order).toBeUndefined();
  const asked = queryAMLTask.mock.calls.length;
  await pass(60);
  expect([queryAMLTask.mock.calls.length, createPaymentIntent.mock.calls.length]).toEqual([asked, 0]);
});

it('cancels an order that arrives when the user has left', async () => {
  createAMLTask.mockReturnValue(of({ id: 't1', result: 'PASSED' }));
  const answer = new Subject<typeof ORDER>();
  createPaymentIntent.mockReturnValue(answer);
  const order = pay();
  await pass(0);
  left.next();
  answer.next(ORDER);
  expect(await order).toBeUndefined();
  expect(cancelPayment).toHaveBeenCalledWith('o1');
});

it('orders nothing after a refusal, and never a second time after a lost answer', async () => {
  createAMLTask.mockReturnValueOnce(of({ id: 't1', result: 'REJECTED', rejectTags: ['SINGLE_AMOUNT_EXCEEDED'] }));
  await expect(pay()).rejects.toEqual(new PaymentRejected(['SINGLE_AMOUNT_EXCEEDED']));
  expect(createPaymentIntent).not.toHaveBeenCalled();

  createAMLTask.mockReturnValue(of({ id: 't1', result: 'PASSED' }));
  createPaymentIntent.mockReturnValue(throwError(() => ErrorGenerate.generateError(NO_ANSWER, '')));
  await expect(pay()).rejects.toBeTruthy();
  await pass(60);
  expect(createPaymentIntent).toHaveBeenCalledTimes(1);
});
