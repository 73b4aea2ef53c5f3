/*
 * Checks the progress shown for arbitrage bots while they open, change or close a position. Each
 * case patches a server fixture, converts it to an order as the app does, and compares the
 * resulting work. The translator returns the key with its values, so the expected texts reveal the
 * computed amounts.
 */
import type { Translate } from '@/core/i18n/translate';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import type { ArbitrageBot } from './arbitrageBot';
import { arbitrageWork } from './arbitrageWork';

/** Returns the key of a text, followed by its values. */
const $st = ((key: string, values: object = {}) => [key, ...Object.values(values)].join(' ')) as Translate;

/**
 * Two statuses are in play: `status` here is that of the order, while a `status` inside `data`
 * tells which step the bot is at.
 */
function workOf(type: 'fsa' | 'cm_fsa', data: object, status = 'open') {
  const bot = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS[type], data, { status } as never));
  return arbitrageWork(bot as ArbitrageBot, $st);
}

/**
 * With the prices below, the added amount is 0.01 × 60000 = 600 for the spot leg plus 0.01 × 60100
 * / 2 = 300.50 for the leveraged swap leg, together 900.50.
 */
const adding = { current_task: 'add_position', leverage: '2', adjust_position_spot_adjusted_amount: '0.01' };
const prices = { adjust_position_spot_avg_price: '60000', adjust_position_swap_avg_price: '60100' };
/**
 * A position of 0.3 with a target of 0.1 leaves 0.2 to sell.
 */
const reducing = { current_task: 'reduce_position', spot_position: '0.3', adjust_position_target: '0.1' };

// Each row gives the step, the record's fields, and the expected progress, title and, in some
// rows, text. `undefined` means that no progress is shown, as for running bots whose record still
// names their last task.
test.each([
  ['prepare', {}, [0.33, 'fsa_order_open_status_1']],
  ['open_position', { investment: '3000' }, [0.99, 'fsa_order_open_status_3']],
  // Money is moved in before a bot adds to its position, and moved out after it has reduced the position.
  ['adjust_assets', { ...adding, adjust_assets_direction: 'in' }, [0.5, 'fsa_order_open_status_4']],
  ['adjust_assets', { ...adding, adjust_assets_direction: 'out' }, undefined],
  [
    'adjust_position',
    { ...adding, ...prices, adjust_position_swap_adjusted_amount: '0.01', adjust_position_direction: 'open' },
    [1, 'fsa_order_open_status_4', 'fsa_order_open_status_4_content 900.50 USDT'],
  ],
  [
    'adjust_position',
    { ...reducing, adjust_position_direction: 'close' },
    [0.33, 'fsa_order_open_status_5', 'fsa_order_open_status_5_content 0.2 BTC'],
  ],
  ['adjust_assets', { ...reducing, adjust_assets_direction: 'out' }, [0.66, 'fsa_order_open_status_5']],
  [
    'adjust_position',
    { current_task: 'reduce_leverage', current_task_status: 'charge_to_margin' },
    [1, 'fsa_order_open_status_6', '(3/3) fsa_order_open_status_6_content_3'],
  ],
  ['running', {}, undefined],
  ['running', { ...adding, adjust_position_direction: 'open' }, undefined],
  ['running', { current_task: 'reduce_leverage', current_task_status: 'charge_to_margin' }, undefined],
])('a bot margined in USDT that is at %s with %j', (status, data, expected) => {
  const work = workOf('fsa', { ...data, status });
  const [progress, title, text] = expected ?? [];
  // Compares only progress and title, so other members of the work, such as `runsOn`, are not
  // checked here.
  expect(work && { progress: work.progress, title: work.title }).toEqual(expected && { progress, title });
  if (text) expect(work?.text).toBe(text);
});

// 3 of 4 steps give 0.75. A total of 0 must give 0 and not the result of a division by zero.
test.each([
  ['add_position', { current_task_progress: '3', current_task_progress_total: '4' }, 0.75],
  ['reduce_position', { current_task_progress: '0', current_task_progress_total: '0' }, 0],
  ['running', {}, undefined],
])('a coin-margined bot that is at %s with %j has done %p', (status, data, progress) => {
  expect(workOf('cm_fsa', { ...data, status })?.progress).toBe(progress);
});

// The swap leg is negative, so the sides are added by their absolute values: 0.5 + 0.5 = 1. A
// plain sum would claim that nothing is left.
test('a bot that closes tells how much is left on both sides', () => {
  const work = workOf('fsa', { status: 'close_position', spot_position: '0.5', swap_position: '-0.5' }, 'canceling');
  expect(work).toEqual({
    progress: 0.25,
    title: 'fsa_order_close_status_1',
    text: 'fsa_order_close_status_content 1 BTC',
  });
  // Once the order is canceled, there is no work to show.
  expect(workOf('fsa', { status: 'canceled' }, 'canceled')).toBeUndefined();
});

// These steps have no closing progress of their own, so the general text for stopping bots is
// expected, without a progress value.
test.each(['running', 'open_position', 'adjust_position'])(
  'a bot that was stopped while it was at %s says so',
  (status) => {
    for (const type of ['fsa', 'cm_fsa'] as const) {
      expect(workOf(type, { status }, 'canceling')).toEqual({ title: 'trade_canceling_loading_title' });
    }
  },
);
