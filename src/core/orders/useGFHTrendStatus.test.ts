/*
 * Checks the text and progress that `useGFHTrendStatus` gives for a grid that opens or closes its
 * position. The first test moves a fake clock to see the steps count up, and the table then checks
 * single states. `$st` comes from the testing helpers, so the expected texts are keys followed by
 * their values.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { MovingGrid } from '@/lib/bot-trading/grid/gridProgress';
import { $st } from '@/lib/bot-trading/testing';
import { useGFHTrendStatus } from './useGFHTrendStatus';

const GRID: MovingGrid = {
  state: 'submitted',
  innerStatus: 'init_grid',
  quote: 'USDT',
  trend: 'long',
  earnCoin: 'USDT',
  number: 4,
  baseAmount: '0.5',
  quoteAmount: '90',
  isConditionAndNotTriggered: false,
  convertCoin: true,
  filledOrdersAmount: 2,
  transactionAmount: 5,
};

const symbolInfo = { baseDisplay: 'BTC', precision: 2, symbolType: 'future_perpetual' } as const;
const open = (change: Partial<MovingGrid>, isFocus = true) =>
  renderHook((order: MovingGrid) => useGFHTrendStatus({ order, symbolInfo, isFocus, directionPrefix: 'Long: ', $st }), {
    initialProps: { ...GRID, ...change },
  });

// The hook takes its start from `Date.now()` and counts by the second, so the clock and the timers
// have to move together.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('counts the orders, but never says that the last one is done', async () => {
  const { result, rerender } = open({});
  // Moves the clock on from where the last call left it: 0, 1 and 9 seconds add up to 10.
  const text = async (seconds: number) => {
    await act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
    return result.current.content;
  };
  expect(await text(0)).toBe('Long: grid_pro_open_order_content5 1 3');
  expect(await text(1)).toBe('Long: grid_pro_open_order_content5 2 3');
  // Ten seconds would make step 11, but the text stops at 2 of 3, since time alone can't prove the
  // last order done.
  expect(await text(9)).toBe('Long: grid_pro_open_order_content5 2 3');
  // A new `innerStatus` sets a new start time, so the count falls back to 1.
  rerender({ ...GRID, state: 'canceling', innerStatus: 'destroy_grid' });
  expect(await text(0)).toBe('Long: grid_pro_cancel_order_content1 1 3');
});

// Without `openPositionBuyLimit` the price reads "--". With it, 90.126 is cut to 90.12 at a
// precision of 2, not rounded up to 90.13.
test.each([
  [{ innerStatus: 'prepare' }, 0.25, 'grid_pro_open_order_content1', true],
  [{ innerStatus: 'condition_lock', isConditionAndNotTriggered: true }, 0.5, 'grid_pro_open_order_content2', false],
  [{ innerStatus: 'open_position' }, 0.75, 'grid_pro_open_order_content4_1_3 BTC 0.5 -- USDT', true],
  [
    { innerStatus: 'open_position', openPositionBuyLimit: '90.126' },
    0.75,
    'grid_pro_open_order_content4_1_3 BTC 0.5 90.12 USDT',
    true,
  ],
  [{ state: 'canceling', innerStatus: 'close_position' }, 0.66, 'grid_pro_cancel_order_content3_1 BTC 0.5', true],
  [{ innerStatus: 'running' }, 0, undefined, false],
] as const)('%j', (change, value, text, showProgress) => {
  // The prefix goes only before a text, so a running grid has empty content rather than a lone
  // "Long: ".
  const content = text ? `Long: ${text}` : '';
  expect(open(change).result.current).toEqual({ value, content, showProgress });
});
