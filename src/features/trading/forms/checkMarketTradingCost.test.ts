/*
 * Checks which market orders may go on and what happens to those that are too large. The order
 * book's answer, the choice sheet and the navigation are mocked, so the tests cover the comparison
 * and the handling of the choice.
 */
import { of, throwError } from 'rxjs';
import { navigate } from '@/core/navigation/navigate';
import { MarketTradingProcessor } from '@/lib/bot-trading/manual/MarketTradingProcessor';
import { $st } from '@/lib/bot-trading/testing';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { SelectorSheet } from '@/ui/sheets/SelectorSheet';
import { StackSheetContextInterfaceDefault as sheet } from '@/ui/sheets/StackBottomSheet';
import { checkMarketTradingCost } from './checkMarketTradingCost';

jest.mock('@/core/navigation/navigate', () => ({ navigate: jest.fn() }));
// Passes the request through unchanged, so that its answers and its errors reach the code under
// test.
jest.mock('@/ui/overlays/ProgressHud', () => ({ ProgressHud: { during: (request: unknown) => request } }));
jest.mock('@/ui/sheets/SelectorSheet', () => ({ SelectorSheet: jest.fn() }));

const depth = jest.spyOn(MarketTradingProcessor, 'queryWarningMaxAmount');
const onSelectLimit = jest.fn();
beforeEach(() => {
  jest.clearAllMocks();
  // Clearing the mocks forgets their calls but not their return values. Without this line the
  // failing order book of one test would carry over to the next.
  depth.mockReturnValue(of({ maxAmount: 9, offsetRate: 0.1 }));
});

const check = (order: { side: 'buy' | 'sell'; spending?: string; amount?: string }) =>
  checkMarketTradingCost({ base: 'BTC', quote: 'USDT', type: 'market', ...order }, 100, {
    symbol: BTC_USDT,
    sheet,
    $st,
    onSelectLimit,
  });

test('an order that the book can take goes on, and so does one whose book doesn’t come', async () => {
  // Spending 900 at a price of 100 makes 9, which equals the largest amount and isn't above it.
  // The sale below is compared by its amount directly.
  expect(await check({ side: 'buy', spending: '900' })).toBe(true);
  expect(await check({ side: 'sell', amount: '9' })).toBe(true);
  depth.mockReturnValue(throwError(() => new Error('time is up')));
  expect(await check({ side: 'buy', spending: '1000000' })).toBe(true);
  expect(SelectorSheet).not.toHaveBeenCalled();
});

test('a larger one isn’t sent: the user may name a price, take a bot or leave it', async () => {
  // The undefined choice is a sheet closed without an answer.
  for (const choice of ['limit', 'twap', undefined]) {
    jest.mocked(SelectorSheet).mockReturnValueOnce(of(choice));
    // 900.01 / 100 = 9.0001, just above 9. Whatever is chosen, the market order itself is held
    // back.
    expect(await check({ side: 'buy', spending: '900.01' })).toBe(false);
  }
  // Once in three rounds, so the other two choices didn't call it.
  expect(onSelectLimit).toHaveBeenCalledTimes(1);
  expect(jest.mocked(navigate).mock.calls).toEqual([
    [
      'CreateBotDetails',
      { botType: 'twap', pair: BTC_USDT, params: { type: 'createOrder', value: expect.anything() } },
    ],
  ]);
  // The bot's form starts with the whole spending as its total volume, to be placed in 20 pieces.
  const order = { orderType: 'twap', exchangeTWAPOrder: { side: 'buy', totalTimes: 20, totalVolume: 900.01 } };
  expect(jest.mocked(navigate).mock.calls[0]?.[1]).toMatchObject({ params: { value: { order } } });
});
