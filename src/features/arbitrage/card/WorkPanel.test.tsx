/*
 * Checks for which kinds of bot, steps and states the panel offers the button that changes the gap
 * limit. Each row gives the expected number of buttons.
 */
import { screen } from '@testing-library/react-native';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { openPage } from '@/ui/testing';
import type { ArbitrageBot } from '../arbitrageBot';
import { arbitrageIds } from '../testIds';
import { WorkPanel } from './WorkPanel';

// The two 'adjust_position' rows differ in state alone: a bot being stopped counts as trading just
// while it closes its position, so the panel disappears.
test.each([
  ['cm_fsa', 'reduce_position', 'open', 1],
  ['cm_fsa', 'close_position', 'canceling', 1],
  // The limit of a coin-margined bot can't change while it buys.
  ['cm_fsa', 'add_position', 'open', 0],
  ['fsa', 'adjust_position', 'open', 1],
  ['fsa', 'adjust_position', 'canceling', 0],
] as const)('the gap of a bot %s that is at %s (%s) can be changed: %i', (type, step, status, buttons) => {
  const bot = convertToExchangeOrder(changedBot(SERVER_BOTS[type], { status: step }, { status })) as ArbitrageBot;
  openPage(() => <WorkPanel bot={bot} visible={false} />);
  // Uses queryAll, which returns an empty list where getAll would throw, so 0 can be expected too.
  expect(screen.queryAllByTestId(arbitrageIds.changeGap)).toHaveLength(buttons);
});
