/*
 * Checks what the app shows and sends for a rebalancing bot that already runs. A sample bot with a
 * few changed fields goes through ruleItems for the names and requests of its rule, and through
 * runningBot for the comparison with an edited form, the limits on its money and the errors of a
 * typed stop. The expected texts are message keys with their values.
 */
import { changedBot, SERVER_BOTS } from '../../trade/fixtures';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import { orderOf } from '../../trade/profit/testing';
import { $st } from '../testing';
import { ruleItemOf, ruleItems, ruleLine, ruleNameOf, rulesOfItem } from './ruleItems';
import { coinCapacity, compareEditInfo, stopPercentError, takeOutLimits } from './runningBot';

/**
 * Unchanged, the sample rebalances every 900 seconds and holds BTC and ETH at 0.5 each; the
 * comparisons below rely on that.
 */
const bot = (data: object = {}) => orderOf(changedBot(SERVER_BOTS.SR, data)) as OrderOf<'SR'>;
/**
 * The deleted coin at the end must not count: takeOutLimits would otherwise keep back 100 too
 * much.
 */
const coins = (live: number) => [
  ...Array.from({ length: live }, (_, index) => ({ base: `C${index}`, percent: '0.1' })),
  { base: 'GONE', is_deleted: true },
];

test.each([
  [{}, 'sr_rules_modify_by_time_interval 15 strateg_Min 15', 'sr_trade_content_1 15 strateg_Min 15'],
  [
    { rebalance_param: '300' },
    'sr_rules_modify_by_time_interval 5 strateg_Min 5 (recommendation)',
    'sr_trade_content_1 5 strateg_Min 5',
  ],
  // An interval that is never offered.
  [
    { rebalance_param: '7200' },
    'sr_rules_modify_by_time_interval 2 strateg_Hour 2',
    'sr_trade_content_1 2 strateg_Hour 2',
  ],
  [
    { rebalance_trigger_type: 'threshold', rebalance_param: '0.0075' },
    'sr_rules_modify_by_percent_interval 0.75%',
    'sr_trade_content_2 0.75%',
  ],
  [{ rebalance_trigger_type: 'momentum', rebalance_param: '{"interval":900}' }, 'sr_switch_momentum', undefined],
  [{ rebalance_enabled: false }, 'sr_rules_modify_by_time_interval_none', undefined],
])('a bot with %j has the rule "%s"', (data, name, line) => {
  const item = ruleItemOf(bot(data), $st);
  expect([item.name, ruleLine(item, $st)]).toEqual([name, line]);
  // ruleNameOf skips the mark that itemOf adds, so the two names differ for the interval of 300
  // only.
  expect(ruleNameOf(bot(data), $st)).toBe(name.replace(' (recommendation)', ''));
});

test('the rules that are offered say what is sent for them', () => {
  expect(ruleItems('threshold', $st).map(rulesOfItem)).toEqual([
    ...['0.0025', '0.005', '0.0075', '0.01'].map((rebalance_param) => ({
      rebalance_enabled: true,
      rebalance_trigger_type: 'threshold',
      rebalance_param,
    })),
    { rebalance_enabled: false },
  ]);
});

test('only what was changed is sent', () => {
  // Neither the order of the coins nor the spelling "0.50" makes a difference, since each share is
  // looked up by its base and compared as a decimal.
  const same = [
    { base: 'ETH', percent: '0.50' },
    { base: 'BTC', percent: '0.5' },
  ];
  const rules = { rebalance_enabled: true, rebalance_trigger_type: 'periodic', rebalance_param: '900' } as const;
  expect(compareEditInfo(bot(), same, rules)).toEqual({ editCoin: false, editParam: false });
  const momentum = { rebalance_trigger_type: 'momentum', rebalance_param: '{"interval":900}' } as const;
  expect(compareEditInfo(bot(momentum), same, { ...rules, ...momentum }).editParam).toBe(false);
  // A form gives a rule without a value the usual one.
  const usual = { ...rules, ...momentum, rebalance_param: '0.01' };
  expect(compareEditInfo(bot({ ...momentum, rebalance_param: undefined }), same, usual).editParam).toBe(false);
  expect(compareEditInfo(bot(momentum), same, rules).editParam).toBe(true);
  const off = bot({ rebalance_enabled: false });
  // While both sides are off, type and value aren't compared, so what the bot still stores for
  // them can't count as a change.
  expect(compareEditInfo(off, same, { rebalance_enabled: false }).editParam).toBe(false);
  expect(compareEditInfo(off, same, rules).editParam).toBe(true);
  expect(compareEditInfo(bot(), same, { ...rules, rebalance_param: '3600' }).editParam).toBe(true);
  // The number of coins stays at two, so only the lookup by base can notice that SOL took the
  // place of ETH.
  const other = [{ base: 'SOL', percent: '0.5' }, ...same.slice(1)];
  expect(compareEditInfo(bot(), other, rules).editCoin).toBe(true);
});

test('a trigger price that was taken away is a change, until the bot has begun', () => {
  const [btc, eth] = [
    { base: 'BTC', percent: '0.5' },
    { base: 'ETH', percent: '0.5' },
  ];
  const trigger = { condition: '50000', condition_direction: '-1' };
  const isChanged = (running: object, shares = [btc, eth]) =>
    compareEditInfo(bot({ portfolio: [{ ...btc, ...running }, eth] }), shares, { rebalance_enabled: false }).editCoin;
  expect(isChanged(trigger)).toBe(true);
  expect(isChanged(trigger, [{ ...btc, ...trigger, condition: '50000.0' } as typeof btc, eth])).toBe(false);
  // A trigger_time marks the bot as begun; from then on only the percentages are compared, and the
  // missing trigger price no longer matters.
  expect(isChanged({ ...trigger, trigger_time: 1 })).toBe(false);
});

test('what a bot can hold and give away follows its worth, and is unknown without it', () => {
  // Worth 35.9 at 10 for each coin: 3.59, cut down to 3 whole coins.
  expect(coinCapacity({ totalCost: 30, totalProfit: 5.9 })).toBe(3);
  expect(coinCapacity({ totalCost: 30 })).toBeUndefined();
  const two = bot({ portfolio: coins(2) });
  // Worth 320 less 100 for each of two live coins leaves 120. Five coins keep 500, so a worth of
  // 1000 leaves 500 and one of 400 leaves 0, never a negative sum.
  expect(takeOutLimits(two, { totalCost: 300, totalProfit: 20 })).toEqual({ least: '5', most: '120' });
  const five = bot({ portfolio: coins(5), qv_order_sub_type: 'multi_coins' });
  expect(takeOutLimits(five, { totalCost: 1000, totalProfit: 0 })).toEqual({ least: '20', most: '500' });
  expect(takeOutLimits(five, { totalCost: 400, totalProfit: 0 }).most).toBe('0');
  expect(takeOutLimits(five, { totalCost: 400 }).most).toBeUndefined();
});

// The profit is rounded to one decimal before it is compared, and a stop equal to it is refused:
// 12.34 becomes 12.3, so 12.3 fails and 12.4 passes. For a bot at a loss, a take profit must still
// be above 0. The bound of -100 needs no profit and is checked even while that is undefined.
test.each([
  ['takeProfitPercentage', '12.3', 12.34, 'modify_stop_profit_max_error'],
  ['takeProfitPercentage', '12.4', 12.34, undefined],
  ['takeProfitPercentage', '0', -3, 'modify_stop_profit_max_error'],
  ['takeProfitPercentage', '0.1', -3, undefined],
  ['stopLossPercentage', '12.3', 12.34, 'modify_stop_loss_max_error'],
  ['stopLossPercentage', '-3', -3.04, 'modify_stop_loss_max_error'],
  ['stopLossPercentage', '-99.9', -3, undefined],
  ['stopLossPercentage', '-100', undefined, 'modify_stop_loss_min_error'],
  ['stopLossPercentage', '-', -3, 'modify_price_not_number'],
  ['stopLossPercentage', '', -3, undefined],
] as const)('%s of "%s" at a profit of %s: %s', (type, text, profit, error) => {
  expect(stopPercentError(type, text, profit)?.[0]).toBe(error);
});
