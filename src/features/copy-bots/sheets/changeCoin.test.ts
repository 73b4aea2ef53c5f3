import { of, throwError } from 'rxjs';
import type { SwapDeal } from '@/core/swap/swapDeal';
import { ErrorGenerate, TIME_OUT } from '@/lib/common/failure';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { changeCoin } from './changeCoin';

jest.mock('@/ui/alerts/tellOutcomeUnknown');
jest.mock('@/ui/overlays/toast');

const symbol = { base: 'ETH', quote: 'USDT' } as SwapDeal['symbol'];
const estimate = { quantity: '600' } as SwapDeal['estimate'];
const deal: SwapDeal = { from: 'ETH', to: 'USDT', symbol, isBuy: false, amount: '0.2', spread: 0, estimate };
const order = { order_id: '1', base_coin: 'ETH', quote_coin: 'USDT', base_amount: '0.2', quote_amount: '599' };

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function change(answer: object, placed = of('1')) {
  const api = { createConvertOrder: jest.fn(() => placed), queryConvertOrders: () => of([{ ...order, ...answer }]) };
  const result = changeCoin(deal, api as never);
  await jest.advanceTimersByTimeAsync(200_000);
  return { ...(await result), sent: api.createConvertOrder.mock.calls.length };
}

it.each([
  ['a sale brings the quote coin', { side: 'sell', status: 'success' }, { state: 'done', received: '599' }],
  ['a purchase brings the base coin', { side: 'buy', status: 'success' }, { state: 'done', received: '0.2' }],
  ['an order that failed changed nothing', { side: 'sell', status: 'fail' }, { state: 'refused' }],
  ['one that filled nothing neither', { side: 'sell', status: 'success', quote_amount: '0' }, { state: 'refused' }],
  [
    'it may have brought what nobody tells',
    { side: 'sell', status: 'success', quote_amount: undefined },
    { state: 'open' },
  ],
  ['nobody waits longer than three minutes', { side: 'sell', status: 'pending' }, { state: 'open' }],
])('%s', async (_, answer, result) => {
  expect(await change(answer)).toEqual({ ...result, sent: 1 });
});

it("isn't sent again, and says so, when nobody knows whether it was taken", async () => {
  const lost = throwError(() => ErrorGenerate.generateError(TIME_OUT, 'timeout'));
  expect(await change({ side: 'sell', status: 'pending' }, lost)).toEqual({ state: 'open', sent: 1 });
  expect(tellOutcomeUnknown).toHaveBeenCalled();
});
