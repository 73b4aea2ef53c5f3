/*
 * Checks the verdict that `GapNow` shows beside the gap, with the gap fixed at 0.2% while the
 * limit and the side vary.
 */
import { screen } from '@testing-library/react-native';
import { ANY_GAP } from '@/lib/bot-trading/arbitrage/gapLimit';
import { useFSAPriceGap } from '@/lib/bot-trading/arbitrage/priceGap';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { openPage } from '@/ui/testing';
import { arbitrageIds } from '../testIds';
import { GapNow } from './GapNow';

// Only the hook is replaced. `gapText` stays real, because the expected `0.200%` comes from it.
jest.mock('@/lib/bot-trading/arbitrage/priceGap', () => ({
  ...jest.requireActual('@/lib/bot-trading/arbitrage/priceGap'),
  useFSAPriceGap: jest.fn(),
}));

// A closing bot needs a gap below its limit, so 0.2 waits at 0.1 and sells at 0.3. An opening one
// needs a gap above it: 0.3 waits, 0 buys.
test.each([
  ['0.1', true, 'wait'],
  ['0.3', true, 'sell'],
  [ANY_GAP, true, 'sell'],
  ['0.3', false, 'wait'],
  ['0', false, 'buy'],
])('at a gap of 0.2%% a bot with the limit "%s" would (closing: %j) %s', (limit, isClosing, does) => {
  // The hook gives a fraction, not a percentage: 0.002 is 0.2%.
  jest.mocked(useFSAPriceGap).mockReturnValue(new SafeDecimal('0.002'));
  const pair = { base: 'BTC', quote: 'USDT' };
  openPage(() => <GapNow spot={pair} swap={pair} limit={limit} isClosing={isClosing} />);
  expect(screen.getByTestId(arbitrageIds.gapNow)).toHaveTextContent(new RegExp(`0.200% · the bot would ${does}`));
});
