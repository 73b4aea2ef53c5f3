/*
 * Checks which unit an investment trades and how the range is scaled for it.
 */
import type { MoonStrategy } from '@/lib/bot-trading/grid/strategies';
import { moonGrid, tradesParts } from './moonGrid';

const BITCOIN: MoonStrategy = { bottom: '6000', top: '60001', count: '500', use_mcoin_limit: '3000' };
const ETHER: MoonStrategy = { bottom: '1000', top: '10000', count: '500' };

// The limit itself already trades the whole coin; without a limit even a million trades
// thousandths.
it.each([
  [BITCOIN, '2999.99', true],
  [BITCOIN, '3000', false],
  [BITCOIN, '', true],
  [ETHER, '1000000', true],
])('%j with %s trades thousandths: %s', (strategy, invest, isPart) => {
  expect(tradesParts(strategy, invest)).toBe(isPart);
});

it('has a thousandth of the prices for a thousandth of the coin, in whole price steps', () => {
  // 60001 / 1000 is 60.001, which becomes 60 at two decimals.
  expect(moonGrid(BITCOIN, 2, true)).toEqual({ bottom: '6', top: '60', count: '500', gridType: 'arithmetic' });
  expect(moonGrid(BITCOIN, 2, false)).toMatchObject({ bottom: '6000', top: '60001' });
});
