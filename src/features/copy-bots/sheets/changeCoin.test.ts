/*
 * Checks that a market order for a coin ends as done, refused or open, with mocked alerts and
 * toasts. A helper places the deal through fake calls that tell the same order at each reading,
 * moves the clock past the longest wait, and checks the one request that was sent. The table below
 * varies only the deal and the order's fields.
 */
import { of, throwError } from 'rxjs';
import type { SwapDeal } from '@/core/swap/swapDeal';
import { ErrorGenerate, TIME_OUT } from '@/lib/common/failure';
import { convertSpotOrder } from '@/lib/trade/orderModel/spotOrders';
import type { WireSpotOrder } from '@/lib/trade/wireRecords';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { changeCoin } from './changeCoin';

jest.mock('@/ui/alerts/tellOutcomeUnknown');
jest.mock('@/ui/overlays/toast');

const symbol = { base: 'ETH', quote: 'USDT' } as SwapDeal['symbol'];
const sale: SwapDeal = { from: 'ETH', to: 'USDT', symbol, isBuy: false, amount: '0.2', spread: 0 };
const purchase: SwapDeal = { from: 'USDT', to: 'ETH', symbol, isBuy: true, amount: '600', spread: 0 };
/**
 * The fee is in USDT, so it lessens what a sale brings (600 − 0.6 = 599.4) but not the 0.2 ETH of
 * a purchase.
 */
const filled = { status: 'closed', filled: '0.2', cost: '600', fee: { currency: 'USDT', cost: '0.6' } };
const OPEN = { state: 'open' };
const nothing = { status: 'canceled', filled: '0', cost: '0' };

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function change(deal: SwapDeal, order: object, placed = of({ orderId: '1' })) {
  const createOrderObservable = jest.fn((_request: object) => placed);
  const record = { id: '1', type: 'market', symbol: 'ETH/USDT', ...order } as WireSpotOrder;
  const getSpotOrder = () => of(convertSpotOrder(record));
  const result = changeCoin(deal, { createOrderObservable, getSpotOrder } as never);
  // 200 seconds are more than the 180 that an order is awaited, so one that stays open comes to
  // its end too. The result is awaited only afterwards: under fake timers, that wait wouldn't end
  // by itself.
  await jest.advanceTimersByTimeAsync(200_000);
  // The whole list of calls is compared, so a second order would fail each case. A purchase names
  // what it spends, a sale what it sells.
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
    { ...filled, fee: { currency: 'ETH', cost: '0.0002' } },
    { state: 'done', given: 600, received: '0.1998' },
  ],
  ['an order that filled nothing changed nothing', sale, nothing, { state: 'refused' }],
  ['it may have brought what nobody tells', sale, { ...filled, cost: null }, OPEN],
  ['an order that went through changed something, though nobody tells how much', sale, { status: 'closed' }, OPEN],
  ['nobody waits longer than three minutes', sale, { status: 'open' }, OPEN],
  ['a part that was sold isn’t all yet', sale, { ...filled, status: 'partial_filled', filled: '0.1' }, OPEN],
])('%s', async (_, deal, order, result) => {
  expect(await change(deal, order)).toEqual(result);
});

it("isn't sent again, and says so, when nobody knows whether it was taken", async () => {
  const lost = throwError(() => ErrorGenerate.generateError(TIME_OUT, 'timeout'));
  expect(await change(sale, nothing, lost)).toEqual({ state: 'open' });
  expect(tellOutcomeUnknown).toHaveBeenCalled();
});
