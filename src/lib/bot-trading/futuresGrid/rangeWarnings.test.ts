/*
 * Checks which single warning a running grid gets before its prices change. The first table gives
 * liquidation prices and stops to `priceRangeWarning`, and the second gives changes of position,
 * profit and average price to `lossWarning`. Expected texts are the keys, followed by the values
 * that the test lookup adds.
 */
import { BTC_USDT } from '../../trade/api/testing';
import type { WireAdjustCheck } from '../../trade/wireFuturesGrid';
import { $st } from '../testing';
import { lossWarning, priceRangeWarning } from './rangeWarnings';
import { futuresGrid } from './testing';

/**
 * Fills the required fields, so that a case names only what it is about. The liquidation prices
 * stay undefined unless `limits` sets them.
 */
const check = (change: Partial<WireAdjustCheck>): WireAdjustCheck => ({
  check_result: true,
  min_investment: '0',
  max_investment: '0',
  estimate_investment: '0',
  estimate_extra_margin: '0',
  ...change,
});

/** Liquidation prices: [up before, down before, up after, down after]. */
const limits = ([up, down, upAfter, downAfter]: readonly string[]) =>
  check({
    estimate_liquidation_price_up: up,
    estimate_liquidation_price_down: down,
    estimate_liquidation_price_up_after: upAfter,
    estimate_liquidation_price_down_after: downAfter,
  });

// The new range is 90 to 110. A stop price that comes too late wins over a liquidation price
// inside the range, and that wins over one that merely came nearer. With a long stop at 80 and
// liquidation at 80, the stop is too late; with the stop at 85 it isn't, and moving from 70 to 80
// is only nearer. Stops that depend on profit replace all of these with their own two texts.
test.each([
  ['long', {}, ['0', '80', '0', '80'], null],
  ['long', {}, ['0', '80', '0', '81'], 'grid_futures_adjust_warn_liquid1'],
  ['long', {}, ['0', '80', '0', '95'], 'grid_futures_adjust_warn_price_range1'],
  // A price at the end of a range isn't inside the range.
  ['long', {}, ['0', '90', '0', '90'], null],
  ['long', { loss_stop: '80' }, ['0', '70', '0', '80'], 'grid_futures_adjust_warn_stop1_v3'],
  ['long', { loss_stop: '85' }, ['0', '70', '0', '80'], 'grid_futures_adjust_warn_liquid1'],
  // Nothing closes these short positions by force: 0 is no price.
  ['short', { loss_stop: '120' }, ['0', '0', '0', '0'], null],
  ['short', { loss_stop: '120' }, ['130', '0', '0', '0'], null],
  ['short', {}, ['0', '0', '130', '0'], 'grid_futures_adjust_warn_liquid2'],
  ['short', { loss_stop: '120' }, ['130', '0', '115', '0'], 'grid_futures_adjust_warn_stop2_v3'],
  ['no_trend', {}, ['130', '70', '125', '75'], 'grid_futures_adjust_warn_liquid3'],
  ['no_trend', {}, ['130', '70', '', '75'], 'grid_futures_adjust_warn_liquid4'],
  ['no_trend', {}, ['130', '70', '125', '70'], 'grid_futures_adjust_warn_liquid5'],
  ['no_trend', {}, ['130', '70', '105', '95'], 'grid_futures_adjust_warn_price_range1'],
  ['no_trend', {}, ['130', '70', '105', '70'], 'grid_futures_adjust_warn_price_range2'],
  ['no_trend', {}, ['130', '70', '130', '95'], 'grid_futures_adjust_warn_price_range3'],
  [
    'no_trend',
    { loss_stop: '80', loss_stop_high: '120' },
    ['0', '0', '115', '85'],
    'grid_futures_adjust_warn_stop3_v3',
  ],
  ['no_trend', { loss_stop: '80', loss_stop_high: '120' }, ['0', '0', '0', '85'], 'grid_futures_adjust_warn_stop4_v3'],
  ['no_trend', { loss_stop: '80', loss_stop_high: '120' }, ['0', '0', '115', '0'], 'grid_futures_adjust_warn_stop5_v3'],
  [
    'long',
    { loss_stop: '-50', loss_stop_type: 'profit_amount' },
    ['0', '80', '0', '80'],
    'grid_futures_adjust_params_tpsl_trigger_warn1 label_sl',
  ],
  [
    'long',
    { loss_stop: '80', profit_stop: '0.2', profit_stop_type: 'profit_ratio' },
    ['0', '80', '0', '85'],
    'grid_futures_adjust_params_tpsl_trigger_warn2 label_tp',
  ],
] as const)('a %s grid with %j that is closed by force at %j is warned: %j', (trend, stops, prices, text) => {
  // The blanks come before the case's own stops, so no default stop of the test grid can cause a
  // warning.
  const order = futuresGrid({ trend, loss_stop: '', profit_stop: '', ...stops });
  expect(priceRangeWarning({ check: limits(prices), order, top: '110', bottom: '90' }, $st)).toBe(text);
});

// A loss is rounded up, so −10.001 is told as 10.01, and the sign of the position change picks the
// long or the short text. With no loss now, the averages are compared after rounding to the
// decimals of the symbol: 100.001 becomes 100.00 and gives no warning. A higher average is worse
// for a long position, a lower one for a short position, and 0 is no average.
test.each([
  ['5', { estimate_delta_position: '-2.5', estimate_delta_profit: '-10.001' }, 'price_loss_long 2.5 BTC 10.01 USDT'],
  ['-5', { estimate_delta_position: '2.5', estimate_delta_profit: '-10' }, 'price_loss_short 2.5 BTC 10 USDT'],
  ['5', { estimate_delta_position: '-2.5', estimate_delta_profit: '10' }, null],
  ['5', { estimate_position_open_price_after: '101' }, 'avg_loss_up 101.00 USDT 100.00 USDT'],
  ['5', { estimate_position_open_price_after: '100.001' }, null],
  ['5', { estimate_position_open_price_after: '99' }, null],
  ['-5', { estimate_position_open_price_after: '99' }, 'avg_loss_down 99.00 USDT 100.00 USDT'],
  ['-5', { estimate_position_open_price_after: '0' }, null],
] as const)('who holds %s at 100 is told what %j costs: %j', (position, change, text) => {
  const order = futuresGrid({ position, avg_open_price: '100' });
  const warning = lossWarning(check(change), order, BTC_USDT, $st);
  // `text &&` keeps an expected null as it is; otherwise the prefix that the keys share is added.
  expect(warning).toBe(text && `grid_futures_adjust_warn_${text}`);
});
