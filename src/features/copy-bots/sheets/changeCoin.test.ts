import { of, throwError } from 'rxjs';
import type { SwapDeal } from '@/core/swap/swapDeal';
import { ErrorGenerate, TIME_OUT } from '@/lib/common/failure';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { changeCoin } from './changeCoin';

jest.mock('@/ui/alerts/tellOutcomeUnknown');
jest.mock('@/ui/overlays/toast');

const symbol = { base: 'ETH', quote: 'USDT' } as SwapDeal['symbol'];
const sale: SwapDeal = { from: 'ETH', to: 'USDT', symbol, isBuy: false, amount: '0.2', spread: 0 };
const purchase: SwapDeal = { from: 'USDT', to: 'ETH', symbol, isBuy: true, amount: '600', spread: 0 };
const filled = { filled_amount: 0.2, filled_value: 600, fee: 0.6, feeCoin: 'USDT' };
const nothing = { ...filled, filled_amount: 0, filled_value: 0, fee: 0 };

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function change(deal: SwapDeal, order: object, placed = of({ orderId: '1' })) {
  const createOrderObservable = jest.fn((_request: object) => placed);
  const getSpotOrder = () => of({ isRunning: 'waits' in order, exchangeCustomOrder: order });
  const result = changeCoin(deal, { createOrderObservable, getSpotOrder } as never);
  await jest.advanceTimersByTimeAsync(200_000);
  expect(createOrderObservable.mock.calls).toEqual([
    [{ marketParam: expect.objectContaining(deal.isBuy ? { spending: '600' } : { amount: '0.2' }) }],
  ]);
  return result;
}

it.each<[string, SwapDeal, object, object]>([
  ['a sale brings the quote coin, less the fee', sale, filled, { state: 'done', given: 0.2, received: '599.4' }],
  ['a purchase brings the base coin', purchase, filled, { state: 'done', given: 600, received: '0.2' }],
  [
    'its fee can be one in that coin',
    purchase,
    { ...filled, fee: 0.0002, feeCoin: 'ETH' },
    { state: 'done', given: 600, received: '0.1998' },
  ],
  ['an order that filled nothing changed nothing', sale, nothing, { state: 'refused' }],
  ['it may have brought what nobody tells', sale, { ...filled, filled_value: 0 }, { state: 'open' }],
  ['nobody waits longer than three minutes', sale, { waits: true }, { state: 'open' }],
])('%s', async (_, deal, order, result) => {
  expect(await change(deal, order)).toEqual(result);
});

it("isn't sent again, and says so, when nobody knows whether it was taken", async () => {
  const lost = throwError(() => ErrorGenerate.generateError(TIME_OUT, 'timeout'));
  expect(await change(sale, nothing, lost)).toEqual({ state: 'open' });
  expect(tellOutcomeUnknown).toHaveBeenCalled();
});
