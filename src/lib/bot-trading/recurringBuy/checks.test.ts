/*
 * Runs two local checks on tables of amounts and compares the message each returns, where
 * undefined means no objection. Expected texts are message keys, followed by their values where
 * the message has some.
 */
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { $st } from '../testing';
import { TWAPTradeUtils } from '../twap/TWAPTradeUtils';
import { DCATradeUtils } from './DCATradeUtils';

// The balance must cover a week of buys and also a single one. 10 a day makes 70 a week, so 69
// fails and 70 passes. 100 every 14 days is 50 a week, which 60 covers, but not the 100 due at
// once.
test.each([
  ['nothing entered', '', DAY_IN_SECONDS, '100', 'aip_investment_per_volume_null'],
  ['below the minimum', '4.99', DAY_IN_SECONDS, '100', 'aip_per_volume_small_than_min_cost'],
  ['70 a week with 69', '10', DAY_IN_SECONDS, '69', 'aip_balance_not_enough_to_spend_a_week'],
  ['70 a week with 70', '10', DAY_IN_SECONDS, '70', undefined],
  ['50 a week, but 100 at once with 60', '100', 14 * DAY_IN_SECONDS, '60', 'trading_aip_usdt_not_enough'],
])('a recurring buy with %s', (_, perVolume, interval, balance, message) => {
  const buys = { perVolume, interval, balance, minCost: '5', precision: 2 };
  expect(DCATradeUtils.checkCreateOrder(buys, $st)).toBe(message);
});

const ORDER = { times: 7, min: '10', precision: 2, coin: 'USDT', available: '100', side: 'buy' } as const;

test.each([
  ['nothing entered', { totalVolume: '' }, 'trade_error_input_invest'],
  ['too small buys', { totalVolume: '60' }, 'trading_twap_buy_quantity_low 10 70 USDT'],
  ['just enough', { totalVolume: '70' }, undefined],
  ['more than there is', { totalVolume: '100.01' }, 'trade_error_balance_not_enough'],
  [
    'too small sales',
    { totalVolume: '0.01', side: 'sell', min: '0.0021', precision: 4, coin: 'BTC' },
    'trading_twap_sell_quantity_low 0.0021 BTC',
  ],
] as const)('an order in pieces with %s', (_, order, message) => {
  expect(TWAPTradeUtils.checkLocalError({ ...ORDER, ...order }, $st)).toBe(message);
});
