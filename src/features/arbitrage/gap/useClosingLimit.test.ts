/*
 * Runs the hook while the gap jumps from 0.479% to 2.98%, and checks whether the limit follows.
 * The bot's step decides: a running bot keeps the first suggestion, one that still opens its
 * position gets a new one.
 */
import { renderHook } from '@testing-library/react-native';
import { useFSAPriceGap } from '@/lib/bot-trading/arbitrage/priceGap';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import type { ArbitrageBot } from '../arbitrageBot';
import { useClosingLimit } from './useClosingLimit';

jest.mock('@/core/PageFocusManager', () => ({ usePageFocused: () => true }));
jest.mock('@/lib/bot-trading/arbitrage/priceGap');

// The second column is the limit expected after the jump; the third only completes the test's
// name.
test.each([
  ['running', '0.5', 'stays as it was told'],
  ['open_position', '3', 'goes with the gap at which it buys'],
])('the limit for closing a bot whose step is %s is %s%% after a jump of the gap: it %s', (status, limit) => {
  const bot = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.fsa, { status })) as ArbitrageBot;
  jest.mocked(useFSAPriceGap).mockReturnValue(new SafeDecimal('0.00479'));
  const { result, rerender } = renderHook(() => useClosingLimit(bot));
  // Both bots start from the same suggestion: a gap of 0.479% gives 0.5.
  expect(result.current).toBe('0.5');
  jest.mocked(useFSAPriceGap).mockReturnValue(new SafeDecimal('0.0298'));
  // Changing the mock doesn't notify the hook. Only a new render makes it read the second gap.
  rerender(undefined);
  expect(result.current).toBe(limit);
});
