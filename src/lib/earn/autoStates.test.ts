/*
 * Checks the rules that derive from a strategy's state whether it can be closed or restarted, when
 * it is read again and which investment is its first. Cases start from one running strategy and
 * change only the fields that matter. The last test covers copied strategies: which stay listed
 * and which order type they get.
 */
import { runningCopies } from './autoBotCalls';
import {
  checkIsFirstOrder,
  copiedOrderType,
  isCloseable,
  isRefreshDue,
  isRestartable,
  refreshPeriod,
} from './autoStates';
import type { WireAutoStrategy } from './wireAutoStrategy';

/**
 * With no overrides there is neither `current_invest` nor `prepare_state`, so nothing is pending
 * or being bought.
 */
const strategy = (fields: Partial<WireAutoStrategy> = {}): WireAutoStrategy => ({
  ...{ qv_order_id: '1', qv_order_type: 'dual_auto', sub_order_type: 'cycle_buy', strategy_state: 'running' },
  ...{ sub_state: 'running', create_time: 1000, base: 'BTC', currency: 'USDT' },
  ...fields,
});
const investment = (fields: object) => ({ current_invest: fields as WireAutoStrategy['current_invest'] });

// The columns after the changes are closeable, restartable and refresh period in ms.
// `wait_release` takes back the restart that `user_closed` alone allows. A pending close, `init`,
// a purchase or a paid round shortens the period to 5000.
it.each([
  ['a running one', {}, true, false, 180_000],
  ['one that is about to close', { prepare_state: 'prepare_close' }, false, true, 5000],
  ['one that its owner has closed', { sub_state: 'user_closed' }, false, true, 180_000],
  [
    'one that waits for its last investment',
    { sub_state: 'user_closed', true_strategy_state: 'wait_release' },
    false,
    false,
    180_000,
  ],
  ['a closed one', { strategy_state: 'closed' }, false, false, undefined],
  ['one that begins', { strategy_state: 'init' }, true, false, 5000],
  ['one that buys', investment({ investment_state: 'SUBMITTED' }), true, false, 5000],
  ['one whose round was paid', investment({ investment_state: 'FILLED', settlement_state: 'PAID' }), true, false, 5000],
] as const)('%s', (_, fields, canClose, canRestart, period) => {
  const one = strategy(fields as Partial<WireAutoStrategy>);
  expect([isCloseable(one), isRestartable(one), refreshPeriod(one)]).toEqual([canClose, canRestart, period]);
});

it('is read again once its period is over, and never when it is closed', () => {
  // The check runs once a second, so it comes due one second early: 180,000 - 1000 = 179,000,
  // which must be exceeded.
  expect([179_000, 179_001].map((moment) => isRefreshDue(strategy(), 0, moment))).toEqual([false, true]);
  expect(isRefreshDue(strategy({ strategy_state: 'closed' }), 0, 1e12)).toBe(false);
});

it('its first investment is made within ten seconds', () => {
  // The strategy begins at 1000, so 10,999 is 9999 ms later and counts; 11,000 is exactly 10,000
  // ms later and doesn't.
  const first = (create_time: number) => checkIsFirstOrder(strategy(investment({ create_time })));
  expect([first(10_999), first(11_000), checkIsFirstOrder(strategy())]).toEqual([true, false, false]);
});

it('copies that have ended leave the list, their figures stay', () => {
  const list = [strategy(), strategy({ strategy_state: 'closed' })];
  expect(runningCopies({ list, total_static: { income: '3' } })).toEqual({
    orders: [list[0]],
    totalStatic: { income: '3' },
  });
  expect(runningCopies(null)).toEqual({ orders: [], totalStatic: {} });
  // Only the two cycle types map to `auto_cycle`; `price_limit` falls to the other branch.
  expect(copiedOrderType(strategy({ sub_order_type: 'price_limit' }))).toBe('auto_bottom_gain');
});
