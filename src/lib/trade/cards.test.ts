/*
 * Checks which card processor is chosen for the answers a service may give, and that a card or
 * bank list of the wrong shape reads as empty. `ask` sets up its server before it sends the
 * request, so the request meets the answer of its own case.
 */
import { firstValueFrom } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { requestLinkedBanks } from './api/linkedBankCalls';
import { installTrader } from './api/testing';
import { requestCardProcessor, requestCards } from './cards';

beforeEach(() => installTrader());

const ask = (body: object) => {
  new TestServer(() => ({ body }));
  return firstValueFrom(requestCardProcessor());
};

it.each([
  [{ channel: 'CIRCLE' }, 'CIRCLE'],
  [{ channel: 'CHECKOUT' }, 'CHECKOUT'],
  [{ channel: 'A NEW ONE' }, 'CHECKOUT'],
  [{ channel: '' }, 'CHECKOUT'],
  [null, 'CHECKOUT'],
])('new cards whose processor is named by %j go to %s', async (data, processor) =>
  expect(await ask({ code: 0, data })).toBe(processor),
);

// The fallback to `CHECKOUT` covers odd data only; an error code rejects.
it('a failed request names no processor, and can be tried again', () =>
  expect(ask({ code: 5, message: 'out of order' })).rejects.toMatchObject({ code: 5 }));

it.each([
  ['cards', requestCards],
  ['linked banks', requestLinkedBanks],
])('an answer about %s that is no list names none', async (_, read) => {
  new TestServer(() => ({ body: { code: 0, data: {} } }));
  expect(await firstValueFrom<readonly unknown[]>(read())).toEqual([]);
});
