/*
 * Checks how a bot's record becomes a rule and then request fields, and how trigger prices are
 * given a direction, cleaned up and reported once passed. The bot cases start from service field
 * names and go through the same conversion as real records. The trigger cases need no bot: they
 * feed one bare coin entry through the functions in the order a user would, typing first, then
 * waiting or confirming.
 */
import { USDTSymbol } from '@/lib/bot-trading/rebalance/portfolio';
import { $st } from '@/lib/bot-trading/testing';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { isRebalance } from '../rebalanceBot';
import { ruleOfBot, ruleOfMode, wireRule } from './rule';
import { passedTrigger, settledTriggers, withTrigger } from './triggerPrices';

function botWith(data: object) {
  // The data replaces fields of the sample record before conversion, so each case states just what
  // differs.
  const bot = convertToExchangeOrder(changedBot(SERVER_BOTS.SR, data));
  if (!isRebalance(bot)) throw new Error('no portfolio');
  return bot;
}

test.each([
  ['one that never rebalances, though it names a mode', { rebalance_enabled: false }, undefined],
  ['by time', {}, 'periodic'],
  ['by drift', { rebalance_trigger_type: 'threshold', rebalance_param: '0.02' }, 'threshold'],
])('a bot after another one has its rule: %s', (_, data, mode) => {
  const rule = ruleOfBot(botWith(data));
  expect(rule.mode).toBe(mode);
  expect(wireRule(rule).rebalance_enabled).toBe(mode !== undefined);
});

test('a mode begins with its own usual parameter', () => {
  const drift = ruleOfMode('threshold', { mode: 'periodic', param: '86400' });
  // The 86400 seconds of the old rule must not survive, since they would be read as a drift.
  expect(drift).toEqual({ mode: 'threshold', param: '0.0025' });
  // Without a mode the drift of 0.0025 is kept, and choosing a periodic mode then replaces it by
  // 900 seconds.
  expect(ruleOfMode('periodic', ruleOfMode(undefined, drift))).toEqual({ mode: 'periodic', param: '900' });
});

describe('trigger prices', () => {
  const coin = { index: 0, symbol: USDTSymbol, percent: '0.5' };

  // A price equal to the current one counts as rising, so 100 at 100 gives 1.
  test.each([
    ['100', '1'],
    ['100.5', '1'],
    ['99.99', '-1'],
  ])('%s is reached from the side of the price', (price, condition_direction) => {
    expect(withTrigger(coin, price, 100)).toEqual({ ...coin, condition: price, condition_direction });
  });

  test('one that was passed since it was typed is told', () => {
    // Typed at 90, the price of 100 waits for a rise. An unknown latest price raises no error.
    const waiting = withTrigger(coin, '100', 90);
    const errorAt = (latest: number | undefined) => passedTrigger([coin, waiting], () => latest, $st);
    expect([undefined, 99, 100.5].map(errorAt)).toEqual([undefined, undefined, 'trigger_passed_rising USDT 100 USDT']);
  });

  test.each(['', '0', '0.'])('"%s" is none once it is confirmed', (price) => {
    // An empty text already drops the old 5 in withTrigger, while 0 gets a direction there that
    // settledTriggers has to remove.
    expect(settledTriggers([withTrigger({ ...coin, condition: '5' }, price, 100)])).toEqual([coin]);
  });
});
