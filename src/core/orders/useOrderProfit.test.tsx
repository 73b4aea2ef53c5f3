/*
 * Checks that a bot's profit is worked out anew from tickers pushed through the shared socket
 * manager, and that a price of another coin causes no new draw.
 */
import { act, renderHook } from '@testing-library/react-native';
import { installTestDependency } from '@/lib/common/testing';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import type { WireTicker } from '@/lib/quotation/wire';
import { SERVER_BOTS } from '@/lib/trade/fixtures';
import { orderOf } from '@/lib/trade/profit/testing';
import { useOrderProfit } from './useOrderProfit';

jest.mock('../PageFocusManager', () => ({ usePageFocused: () => true }));

const tick = (b: string, p: string) =>
  act(() => {
    const ticker = { e: 'zorvik.v2', b, q: 'USDT', n: b, p, u: p, c: '0', h: p, l: p, v: '1', w: '1' } as WireTicker;
    getGlobalQuotationSocketMgr().getTickerWebSocket().handleTickerData([ticker]);
    // Prices reach the component at most once a second, so without this step the result would
    // still be the old one.
    jest.advanceTimersByTime(1000);
  });

test("a bot's profit follows its own price, and is unknown before the first", () => {
  jest.useFakeTimers();
  installTestDependency();
  const bot = orderOf(SERVER_BOTS.gridV4);
  let draws = 0;
  const { result, unmount } = renderHook(() => {
    draws += 1;
    return useOrderProfit(bot).profit;
  });
  expect(result.current).toMatchObject({ profit: 7.25, totalProfit: undefined });
  tick('BTC', '62000');
  expect(result.current).toMatchObject({ profit: 7.25, totalProfit: 17.1 });
  // Counted after the BTC price has settled. The ETH price isn't one of this bot's own, so the
  // next tick must add nothing.
  const before = draws;
  tick('ETH', '2600');
  expect(draws).toBe(before);
  unmount();
  jest.useRealTimers();
});
