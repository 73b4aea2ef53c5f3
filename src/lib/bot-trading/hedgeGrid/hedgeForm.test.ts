/*
 * Checks the rules of a hedge grid's forms on plain data, without rendering a hook. The first
 * tests cover the helpers for sums, limits, shares and liquidation warnings; the later ones run
 * the whole check before an order and the request made from the same forms. All build on a few
 * fixtures that take a patch, so a case names only what matters to it. Expected texts are lookup
 * keys followed by their parameters, not wording that a user would read.
 */
import { BTC_USDT } from '../../trade/api/testing';
import type { WireHedgeHalfInfo } from '../../trade/wireFuturesGrid';
import { $st } from '../testing';
import { changedSide, type HedgeOrderData, type HedgeSideForm, investedIn, newSide } from './hedgeForm';
import { hedgeMistake, hedgeRequest } from './hedgeRequest';
import { investRangeOf } from './hedgeSide';
import { moneyShares } from './hedgeSummary';
import { liquidationInRange, unionOf } from './sides';

/**
 * A complete grid whose range lies around the price of 60000 used below. The patch is spread last,
 * so it can also empty a field again.
 */
const grid = (more: Partial<HedgeSideForm> = {}): HedgeSideForm => ({
  ...newSide(BTC_USDT),
  top: '66000',
  bottom: '54000',
  row: '13',
  quote_investment: '1000',
  leverage: '5',
  ...more,
});
/**
 * Differs from the long grid in investment and leverage, so that a mix-up of the two would change
 * the sums.
 */
const short = grid({ quote_investment: '500', leverage: '3' });

/**
 * The three estimates add up to 250 for each grid, which keeps the shares below easy to follow.
 * The minimum has a third decimal on purpose, to show how it is rounded.
 */
const info = (more: Partial<WireHedgeHalfInfo> = {}): WireHedgeHalfInfo => ({
  min_investment: '100.001',
  max_investment: '2000',
  estimate_position_occupy_margin: '150',
  estimate_order_occupy_margin: '95',
  estimate_fee: '5',
  ...more,
});

it('adds up both grids, with and without their leverage', () => {
  // Each investment is multiplied by its own leverage before adding: 1000 × 5 + 500 × 3 = 6500.
  expect(investedIn({ long: grid(), short })).toEqual({ totalInvest: '1500', totalInvestLeverage: '6500' });
  expect(investedIn({})).toEqual({ totalInvest: '', totalInvestLeverage: '' });
});

// Of the shared 2000, 800 are used and 1200 left. When the other grid wants 2500 the rest stops at
// 0 and doesn't go negative. The minimum of 100.001 is rounded up to 100.01.
it.each([
  [grid({ quote_investment: '800' }), { min: '100.01', used: '800', limit: '1200' }],
  [grid({ quote_investment: '2500' }), { limit: '0' }],
  [undefined, { used: '0', limit: '2000' }],
])('leaves one grid what the other one doesn’t have', (other, range) => {
  expect(investRangeOf(info(), other, BTC_USDT)).toMatchObject(range);
});

// Two grids need 300 for positions and 200 for orders with fees, so 60% and 40% of 500. A reserve
// of 100 raises the whole to 600, which gives 50%, 33.33% and 16.67%.
it.each([
  [{ long: info(), short: info() }, ['60%', '40%', '0%']],
  [{ long: info(), short: info(), estimate_extra_margin: '100' }, ['50%', '33.33%', '16.67%']],
  [{ long: info({ estimate_position_occupy_margin: '0' }), estimate_extra_margin: '0' }, ['0%', '100%', '0%']],
  [undefined, ['--', '--', '--']],
])('tells how the money divides, in shares that make 100 together', (answer, shares) => {
  expect(moneyShares(answer)).toEqual(shares);
});

// A price on the very edge of the range, such as 66000, gives no warning, and neither does a price
// of 0 or an unknown one.
it.each([
  [{ up: '70000', down: '50000' }, undefined],
  [{ up: '65999', down: '54001' }, 'hedge_grid_liquid_tips_in'],
  [{ up: '65999', down: '0' }, 'hedge_grid_liquid_tips_up'],
  [{ up: '0', down: '54001' }, 'hedge_grid_liquid_tips_down'],
  [{ up: '66000', down: undefined }, undefined],
])('warns when a position would be closed where a grid still trades (%j)', (prices, text) => {
  // The ranges overlap and join to 54000 up to 66000, so 65999 and 54001 are both just inside.
  const range = unionOf([
    { low: 54_000, high: 60_000 },
    { low: 58_000, high: 66_000 },
  ]);
  expect(liquidationInRange(range, prices, $st)).toBe(text);
});

describe('before a hedge grid is created', () => {
  // The balance is exactly what both grids and the reserve need, 1000 + 500 + 100, so one more
  // cent is too much.
  const known = { symbol: BTC_USDT, currentPrice: '60000', fee: { fee: '0.0002', error: '' }, available: '1600' };
  const both: HedgeOrderData = { long: grid(), short, extra_margin_amount: '100' };
  const mistake = (data: HedgeOrderData, more: object = {}) => hedgeMistake({ ...known, data, ...more }, $st);

  // A grid's name precedes its error only when both grids are there. The stop at 59000 acts at
  // once because a short grid loses when the price rises, and 60000 is already beyond it. Long may
  // have 1400 - 500 = 900 at most. An available 99 is below the two minimums of 50 together, which
  // gives another text than a balance that is merely too low.
  it.each<[string, HedgeOrderData, object, string | undefined]>([
    ['nothing', both, {}, undefined],
    ['no grid', {}, {}, 'trade_params_not_fill_enough'],
    ['a grid without prices', { short: newSide(BTC_USDT) }, {}, 'trade_params_not_fill_enough'],
    [
      'which grid is meant',
      { ...both, short: grid({ row: '1' }) },
      {},
      'hedge_grid_add_bot_short: grid_count_range_wrong 2 500',
    ],
    ['a stop that would act at once', { short: grid({ loss_stop: '59000' }) }, {}, 'grid_bullish_stop_loss_error_4'],
    [
      'more than both can have',
      both,
      { tradeInfo: { long: info({ max_investment: '1400' }), short: info() } },
      'hedge_grid_add_bot_long: trade_invest_need_most 900 USDT',
    ],
    ['a missing leverage', { long: grid({ leverage: '' }) }, {}, 'grid_futures_leverage_least'],
    ['a reserve below 0', { ...both, extra_margin_amount: '-1' }, {}, 'gf_margin_below_0'],
    [
      'a stop of the whole bot that would act at once',
      { ...both, profit_stop: '-5', profit_stop_type: 'profit_amount' },
      {},
      'grid_take_profit_above_0',
    ],
    ['a balance that is too low', { ...both, extra_margin_amount: '100.01' }, {}, 'trade_error_balance_not_enough'],
    [
      'a balance that neither grid could do with less of',
      both,
      { available: '99', tradeInfo: { long: info({ min_investment: '50' }), short: info({ min_investment: '50' }) } },
      'trade_error_balance_below_least',
    ],
    ['an unknown price', both, { currentPrice: '' }, 'hedge_grid_add_bot_long: trade_query_ticker_error'],
  ])('people are told of %s', (_name, data, more, text) => {
    expect(mistake(data, more)).toBe(text);
  });

  it('a trigger is waited for from where the price was as it was typed', () => {
    const typed = changedSide(grid(), { condition: '61000' }, '60000');
    expect(typed.condition_direction).toBe('1');
    // A change of another field, or the same trigger once more, keeps the direction.
    expect(changedSide(typed, { leverage: '2', condition: '61000' }, '62000').condition_direction).toBe('1');
    // A new trigger price is compared with the market of that moment: 61500 lies below 62000, so
    // the price must fall to it.
    expect(changedSide(typed, { condition: '61500' }, '62000').condition_direction).toBe('-1');
    // The kept direction still waits for a rise to 61000, but the market is already at 62000, so
    // the trigger counts as passed.
    expect(mistake({ long: typed }, { currentPrice: '62000' })).toBe('trigger_passed_rising BTC 61,000 USDT');
  });

  it('the request has what was typed, and the worst prices of each opening trade', () => {
    const long = grid({ top: '66000.', slippageControl: '0.01', loss_stop_delay: '60' });
    // This grid starts at its trigger, so its worst price is counted from 62000 and not from the
    // current 60000.
    const waiting = grid({ condition: '62000', slippageControl: '0.01' });
    const { bot, ...order } = hedgeRequest({ ...both, long, short: waiting, copyType: 'x' }, BTC_USDT, '60000');
    expect(order).toMatchObject({ orderType: 'future_hedge_grid', copyType: 'x' });
    // The long grid may buy up to 60000 × 1.01 = 60600, the waiting short one may sell down to
    // 62000 × 0.99 = 61380. The trailing dot of the top price is dropped, and row and delay become
    // numbers.
    expect(bot).toMatchObject({
      extra_margin: '100',
      long: { top: '66000', row: 13, open_price: '60000', open_position_buy_limit: '60600', loss_stop_delay: 60 },
      short: { condition: '62000', condition_direction: '1', open_position_sell_limit: '61380' },
    });
    // These names belong to the forms: slippage is sent only as limit prices, the reserve as
    // extra_margin, and copyType beside the bot.
    expect(JSON.stringify(bot)).not.toMatch(/slippageControl|extra_margin_amount|copyType/);
  });
});
