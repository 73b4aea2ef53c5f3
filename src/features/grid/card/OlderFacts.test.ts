/*
 * Checks `liquidationText` on a grid with a loan, changed per case in its data and status. The
 * cases also pin the order of its checks: a canceled grid gives `--` even with a liquidation price
 * of 12.
 */
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { PairGrid } from '../pairGrid';
import { liquidationText } from './OlderFacts';

const waiting = { condition: '50000', condition_direction: -1, trigger_time: null };

it.each([
  ['its price', { liquidation_price: '12' }, 'open', '$12'],
  ['nothing before it has started', waiting, 'open', '--'],
  ['none below, for one that wins as the price rises', { trend: 'long' }, 'open', '0'],
  ['none above, for one that wins as it falls', { trend: 'short' }, 'open', '+∞'],
  ['nothing after its end', { trend: 'short' }, 'canceled', '--'],
  ['nothing after its end, whatever it was before', { liquidation_price: '12' }, 'canceled', '--'],
] as const)('the liquidation of a grid shows %s', (_, data, status, text) => {
  const bot = convertToExchangeOrder(changedBot(SERVER_BOTS.gridLoan, data, { status })) as PairGrid;
  // The writer adds `$`, which shows that `0` and `+∞` don't pass through it.
  expect(liquidationText(bot, (price) => `$${price}`)).toBe(text);
});
