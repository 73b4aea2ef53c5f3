/*
 * Asks isWorthAdvice about one grid whose bottom moves from 100 to 90. Only the cost of its coins
 * differs between the cases, so they step across the least loss that is worth advice.
 */
import { gridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { GRID_FORM } from '@/lib/bot-trading/testing';
import { serverBot } from '@/lib/trade/fixtures';
import { orderOf } from '@/lib/trade/profit/testing';
import { isWorthAdvice } from './adjustmentLoss';
import type { AdjustedGrid } from './adjustOperation';

// About 5 BTC are sold at 150: a cost of 150.3 loses about 1.5 and 150.1 about 0.5, on either side
// of the limit. At 140 the sale brings a gain.
test.each([
  // The new grid keeps about 4 of the bot's 9 BTC. The others are sold at once, at the current price of 150.
  ['160', true],
  ['150.3', true],
  ['150.1', false],
  ['140', false],
])('coins that have cost %s and are sold at 150 are worth other prices: %s', (cost, isWorth) => {
  const bot = orderOf(
    serverBot('grid_v4', {
      top: '290',
      bottom: '100',
      row: 20,
      grid_type: 'arithmetic',
      per_volume: '0.1',
      base_amount: '9',
      quote_amount: '100',
      break_even_without_grid_profit: cost,
    }),
  ) as AdjustedGrid['bot'];
  const params = gridUserParams(
    { ...GRID_FORM, bottom: '90' },
    { fee: { fee: '0.001', error: '' }, minInvest: '' },
    { realMaxGrids: 500 },
  );
  expect(isWorthAdvice({ params, addQuoteAmount: '0' }, bot)).toBe(isWorth);
});
