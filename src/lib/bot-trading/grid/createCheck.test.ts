/*
 * Checks which grid settings are refused, with which text and in which order, and what an accepted
 * grid sends to the service. The tests start from one valid grid around a price of 150 in a range
 * from 100 to 200, and override the fields under test. `refusal` reduces a check to its error text
 * or undefined, so tables can list both results side by side. The last tests cover figures beside
 * the request: the price limit of the opening trade, the base coin's share and the highest count
 * of prices.
 */
import { SafeDecimal } from '../../common/SafeDecimal';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { $st, GRID_FORM, outcome } from '../testing';
import { checkPriceError, checkPriceRangeError } from './createCheck';
import { GridCheckOpenPositionPriceLimit } from './createRequest';
import { GridClassicProcessor, type GridUserParams } from './GridClassicProcessor';
import {
  checkNoTrendTpslForRunningOrder,
  checkTakeProfitAndStopLost,
  checkTakeProfitAndStopLostForRunningOrder,
} from './stopChecks';

/**
 * The form's `amount` is taken out because `GridUserParams` carries the resolved `invest` in its
 * place.
 */
const { amount: _, ...settings } = GRID_FORM;
/**
 * The cases override `invest`, `minInvest` and `totalAvailable` but leave `investState` at normal.
 * Amounts are refused all the same, so these refusals don't depend on that state.
 */
const good: GridUserParams = {
  ...settings,
  invest: '1000',
  fee: '0.001',
  feeError: '',
  emptyErrors: [],
  realMaxGrids: 251,
  minInvest: '50',
  totalAvailable: '5000',
  baseAvailable: '2',
  quoteAvailable: '5000',
  earnPrecision: 2,
  investState: { state: 'normal', min: '50', max: '5000' },
  profitPerGrid: [new SafeDecimal('0.331'), new SafeDecimal('0.4975')],
};
/**
 * A string counts as a refusal. Any other outcome, such as a finished request, becomes undefined,
 * so undefined in a table means that the grid was accepted.
 */
const refusal = (check: () => unknown): string | undefined => {
  const result = outcome(check);
  return typeof result === 'string' ? result : undefined;
};
/**
 * `from` lets a test begin with a grid other than `good`; `params` is spread last and wins.
 */
const refusalOf = (params: Partial<GridUserParams>, from = good) =>
  refusal(() => GridClassicProcessor.getCreateOrderRequest({ ...from, ...params }, $st));

test('what is wrong with a grid is told in a fixed order, one thing after the other', () => {
  // This grid starts with many faults at once. Since one text comes out at a time, the text shows
  // which check has precedence over the others.
  let params: GridUserParams = {
    ...good,
    emptyErrors: ['grid_order_low'],
    currentPrice: '',
    feeError: 'not back',
    realMaxGrids: 1,
    count: '501',
    top: '100',
    bottom: '200',
    invest: '-1',
    takeProfitPrice: '150.02',
    triggerPrice: '150.05',
    minInvest: '6000',
    profitPerGrid: [new SafeDecimal(0), new SafeDecimal(1)],
  };
  // Each entry holds the error expected now and the change that removes it. Some changes lead on
  // purpose into the next error: a count of 252 satisfies the limit of 500 but exceeds the 251
  // that fit the range. Likewise an investment of 5500 is positive, yet below the least of 6000.
  // Moving an entry therefore breaks the ones after it.
  const steps: [string, Partial<GridUserParams>][] = [
    ['trade_params_not_fill_enough', { emptyErrors: [] }],
    ['trade_query_ticker_error', { currentPrice: '150' }],
    ['trade_error_query_fee not back', { feeError: '' }],
    ['grid_error_range_too_small', { realMaxGrids: 251 }],
    ['grid_count_range_wrong 2 500', { count: '252' }],
    ['grid_error_grid_too_more 251', { count: '251' }],
    ['gird_price_range_error', { top: '200', bottom: '100' }],
    ['gird_params_need_great_than_zero', { invest: '5500' }],
    ['grid_bullish_take_profit_error_3', { takeProfitPrice: '150.06' }],
    ['trade_error_condition_need_greater_than 0.05%', { triggerPrice: '149.95' }],
    ['trade_error_condition_need_less_than 0.05%', { triggerPrice: '' }],
    ['trade_error_low_cost 6,000 USDT', { minInvest: '5500' }],
    ['trade_error_balance_below_least', { invest: '5500', totalAvailable: '5500' }],
    ['grid_error_profit_per_grid_is_zero', { profitPerGrid: good.profitPerGrid }],
  ];
  for (const [error, mend] of steps) {
    expect(refusalOf({}, params)).toBe(error);
    // The change is applied after the comparison and kept for later rounds, so the faults
    // disappear one by one.
    params = { ...params, ...mend };
  }
  // With the last change made, nothing is left to refuse, which shows that the list leaves out no
  // error of this grid.
  expect(refusalOf({}, params)).toBeUndefined();
});

// Limits on count and investment include their ends: 2 and 500 prices pass, as do investments of
// 50 and 5000. The trigger's distance doesn't: 0.05% of 150 is 0.075, so 150.075 and 149.925 are
// refused while 150.08 and 149.92 pass. A trigger of 0 counts as none, and an empty least
// investment skips that check. Stops given as a ratio or an amount are compared with 0 instead of
// the price, so a take-profit of 1 is fine as a ratio.
test.each<[Partial<GridUserParams>, string | undefined]>([
  [{ count: '500', realMaxGrids: 500 }, undefined],
  [{ count: '2' }, undefined],
  [{ count: '1' }, 'grid_count_range_wrong 2 500'],
  [{ count: '2.5' }, 'grid_count_range_wrong 2 500'],
  [{ count: '1000000000' }, 'grid_count_range_wrong 2 500'],
  [{ botType: ExchangeOrderType.gridShort, count: '150' }, undefined],
  [{ botType: ExchangeOrderType.gridShort, count: '151' }, 'grid_row_wrong'],
  [{ invest: '50' }, undefined],
  [{ invest: '49.99' }, 'trade_error_low_cost 50 USDT'],
  [{ invest: '49.99', minInvest: '' }, undefined],
  [{ invest: '49.99', earnCoin: 'BTC', earnCoinDisplay: 'BTC' }, 'trade_error_low_amount 50 BTC'],
  // For a grid that is paid with both coins, the investment is the amount of each order.
  [{ invest: '0.4', minInvest: '0.5', useAllCoins: true }, 'trade_error_low_amount 0.5 BTC'],
  [{ invest: '5000' }, undefined],
  [{ invest: '5000.01' }, 'trade_error_balance_not_enough'],
  [{ triggerPrice: '150.075' }, 'trade_error_condition_need_greater_than 0.05%'],
  [{ triggerPrice: '150.08' }, undefined],
  [{ triggerPrice: '149.925' }, 'trade_error_condition_need_less_than 0.05%'],
  [{ triggerPrice: '149.92' }, undefined],
  [{ triggerPrice: '0' }, undefined],
  [{ takeProfitPrice: '150' }, 'grid_bullish_take_profit_error_2'],
  [{ takeProfitPrice: '1', tpStopType: 'profit_ratio' }, undefined],
  [{ takeProfitPrice: '-1', tpStopType: 'profit_amount' }, 'grid_take_profit_above_0'],
  [{ stopLostPrice: '-50', slStopType: 'profit_amount' }, undefined],
  [{ stopLostPrice: '0.1', slStopType: 'profit_ratio' }, 'grid_stop_loss_below_0'],
  [{ trend: 'no_trend', stopLostHighPrice: '', stopLostPrice: '90' }, undefined],
  [{ trend: 'no_trend', stopLostPrice: '101' }, 'grid_futures_no_trend_sl_down_error'],
])('a grid with %j: %s', (params, error) => {
  expect(refusalOf(params)).toBe(error);
});

/**
 * Taken from the function's own parameter, so the tables below stop compiling if its fields change
 * incompatibly.
 */
type Stops = Parameters<typeof checkTakeProfitAndStopLostForRunningOrder>[0];

// A stop equal to the price is refused. Long grids need the take-profit above and the stop-loss
// below, short grids the reverse; if both are wrong, the take-profit is reported. The price kind
// selects the wording. Without a direction, a take-profit of 149 isn't held against the price of
// 150.
test.each<[Stops, 'currentPrice' | 'conditionPrice' | 'other', string | undefined]>([
  [{ trend: 'long', takeProfit: '151', stopLoss: '149' }, 'currentPrice', undefined],
  [{ trend: 'long', stopLoss: '150' }, 'currentPrice', 'grid_bullish_stop_loss_error_2'],
  [{ trend: 'long', takeProfit: '149' }, 'other', 'grid_bullish_take_profit_error_current_price'],
  [{ trend: 'short', takeProfit: '149', stopLoss: '151' }, 'currentPrice', undefined],
  [{ trend: 'short', takeProfit: '150', stopLoss: '150' }, 'currentPrice', 'grid_bullish_take_profit_error_4'],
  [{ trend: 'short', stopLoss: '149' }, 'conditionPrice', 'grid_bullish_stop_loss_error_5'],
  [{ trend: 'no_trend', takeProfit: '149' }, 'currentPrice', undefined],
])('stops of %j at 150, the %s: %s', (stops, priceKind, error) => {
  expect(refusal(() => checkTakeProfitAndStopLostForRunningOrder(stops, '150', $st, priceKind))).toBe(error);
});

// A lone stop is first held against the far end of the range, which it must not touch. A long
// take-profit of 100 is also below the price of 150, yet the text about the range wins.
test.each<[Stops, string | undefined]>([
  [{ trend: 'long', takeProfit: '100' }, 'grid_bullish_take_profit_error'],
  [{ trend: 'long', stopLoss: '200' }, 'grid_bullish_stop_loss_error'],
  // Beside a take-profit the stop-loss is compared with the price only.
  [{ trend: 'long', takeProfit: '210', stopLoss: '200' }, 'grid_bullish_stop_loss_error_2'],
  [{ trend: 'short', takeProfit: '200' }, 'grid_bealish_take_profit_error'],
  [{ trend: 'short', stopLoss: '100' }, 'grid_bealish_stop_loss_error'],
  [{ trend: 'short', takeProfit: '90', stopLoss: '210' }, undefined],
])('stops of %j for a range from 100 to 200: %s', (stops, error) => {
  const range = { top: '200', bottom: '100' };
  expect(refusal(() => checkTakeProfitAndStopLost(stops, range, '150', $st, 'currentPrice'))).toBe(error);
});

// The lower stop must lie below both the range and the price, the upper one above both. At a price
// of 90, a stop of 95 is outside the range but would already be reached, so it gets the text about
// the price.
test.each([
  [{ stopLost: '99', stopLostHigh: '201' }, undefined],
  [{}, undefined],
  [{ stopLost: '95', currentPrice: '90' }, 'grid_futures_no_trend_sl_down_price_toast'],
  [{ stopLostHigh: '199' }, 'grid_futures_no_trend_sl_up_error'],
  [{ stopLostHigh: '205', currentPrice: '210' }, 'grid_futures_no_trend_sl_up_price_toast'],
  [{ takeProfit: '0' }, 'trade_no_trend_tp_price_error ≥1'],
])('a grid without a direction with %j: %s', (stops, error) => {
  // `as const` keeps `trend` a literal that the parameter type accepts. The stops are spread
  // later, so a case can replace the price of 150.
  const grid = { trend: 'no_trend', top: '200', bottom: '100', currentPrice: '150' } as const;
  expect(refusal(() => checkNoTrendTpslForRunningOrder({ ...grid, ...stops }, $st))).toBe(error);
});

test('a range is looked at while it is typed', () => {
  const range = { bottom: '100', top: '200' };
  expect(checkPriceError({ bottom: '200', top: '200' }, $st)).toBe('trade_bottom_need_lower_than_high');
  // While one end is still empty there is nothing to compare, so half-typed input gives no error.
  expect(checkPriceError({ bottom: '200', top: '' }, $st)).toBeUndefined();
  expect(checkPriceError(range, $st, '99')).toBeUndefined();
  // Only the grid without a direction has to enclose the price: 99 under a range from 100 passes
  // just above, but is refused here.
  expect(checkPriceError({ ...range, trend: 'no_trend' }, $st, '99')).toContain('low_need_lt_cur_price');
  expect(checkPriceRangeError({ ...range, trend: 'no_trend' }, $st, '201')).toBe(
    'grid_futures_high_need_gt_init_price 201',
  );
});

describe('the request of a new grid', () => {
  const requestOf = (params: Partial<GridUserParams>) =>
    GridClassicProcessor.getCreateOrderRequest({ ...good, ...params }, $st);

  test('puts the investment on the side of its coin, and names no fields that nothing is said about', () => {
    // The round trip through JSON drops undefined fields and leaves plain values, so the
    // comparison sees the body as it would be sent. A delay of 0 is among the fields left out. The
    // trigger of 140 lies below the price of 150, which gives direction -1.
    expect(JSON.parse(JSON.stringify(requestOf({ triggerPrice: '140', takeProfitDelay: '0' })))).toEqual({
      base: 'BTC',
      quote: 'USDT',
      type: 'grid_v4',
      top: '200',
      bottom: '100',
      row: 3,
      grid_type: 'arithmetic',
      earn_coin: 'USDT',
      trend: 'long',
      base_total_investment: '0',
      quote_total_investment: '1000',
      condition: '140',
      condition_direction: '-1',
      open_price: '150',
      leverage: '1',
      extra_margin: '',
    });
    expect(requestOf({ earnCoin: 'BTC', invest: '50' })).toMatchObject({
      base_total_investment: '50',
      quote_total_investment: '0',
    });
  });

  // Typed leftovers such as a trailing point or leading zeros are normalised. A trigger of 0 and a
  // stop-loss of `0.` mean that none is set and go out as empty strings.
  test('has plain numbers, however a field was left', () => {
    expect(
      requestOf({ bottom: '100.', top: '0200.50', invest: '1000.', triggerPrice: '0', stopLostPrice: '0.' }),
    ).toMatchObject({
      bottom: '100',
      top: '200.5',
      quote_total_investment: '1000',
      condition: '',
      loss_stop: '',
    });
  });

  // A trailing parameter of 0 switches the moving range off, and then the indicator type is left
  // out too, although it is still filled in.
  test('carries delays and a moving range only when they are set', () => {
    const moving = { movingIndicatorType: 'ma', movingTrailingUpParam: '0' };
    expect(requestOf({ ...moving, stopLostDelay: '30' })).toMatchObject({ loss_stop_delay: '30' });
    expect(requestOf(moving)).not.toHaveProperty('moving_indicator_type');
    expect(requestOf({ ...moving, movingTrailingUpParam: '2' })).toMatchObject({
      moving_indicator_type: 'ma',
      moving_trailing_up_param: '2',
    });
  });

  test('takes both coins as they are when there are enough', () => {
    // Here `invest` is the base amount of one order and goes out as `per_volume`; the two
    // investments come from `required`. Needing exactly the available 2 BTC and 5000 USDT is still
    // enough.
    const both = { useAllCoins: true, invest: '1', minInvest: '0.01', totalAvailable: '2' };
    const required = { needBase: '2', needQuote: '5000' };
    expect(requestOf({ ...both, required })).toMatchObject({
      per_volume: '1',
      base_total_investment: '2',
      quote_total_investment: '5000',
    });
    // One cent too much is refused as not enough, since smaller orders would fit. With a least
    // order of 0.5, half of 10001 is 5000.5, which still exceeds 5000, so the other text appears.
    expect(refusalOf({ ...both, required: { ...required, needQuote: '5000.01' } })).toBe(
      'trade_error_balance_not_enough',
    );
    // The smallest order is half as large, and the balance doesn't pay that either.
    expect(refusalOf({ ...both, minInvest: '0.5', required: { ...required, needQuote: '10001' } })).toBe(
      'trade_error_balance_below_least',
    );
    // Without `required` the balances can't be checked, so the grid is refused rather than sent.
    expect(refusalOf(both)).toBe('grid_required_balance_unknown');
  });

  // The first limit is the highest price for a buying start, the second the lowest for a selling
  // one: 150 × 1.01 = 151.5 and 150 × 0.99 = 148.5. A trigger replaces the latest price, as in 140
  // × 1.05 = 147. An empty slippage or a grid that uses both coins gives no limits.
  test.each<[string, Partial<GridUserParams>, (string | undefined)[]]>([
    ['0.01', {}, ['151.5']],
    ['0.05', { triggerPrice: '140' }, ['147']],
    ['0.01', { trend: 'short' }, [undefined, '148.5']],
    ['', {}, []],
    ['0.01', { useAllCoins: true }, []],
  ])('bounds the opening trade by %s with %j', (slippage, params, limits) => {
    expect(GridCheckOpenPositionPriceLimit({ ...good, ...params }, slippage)).toEqual(limits);
  });
});

// With both coins, 2 BTC at 150 are 300 of 400 USDT in total, hence 0.75. A start at 200, the top
// of the range, leaves no level above to sell at, so no base coin is needed.
test.each<[string, Partial<GridUserParams>, string]>([
  // Orders of 4 at 150: 4 BTC and 400 USDT.
  ['1000 USDT', { fee: '0' }, '0.6000'],
  // 1 BTC is worth 150 USDT, not 1 USDT, so the parts stay the same.
  ['1 BTC', { fee: '0', earnCoin: 'BTC', invest: '1' }, '0.6000'],
  // The reserve counts, since it leaves the balance, too.
  ['both coins', { useAllCoins: true, invest: '2', required: { needBase: '2', needQuote: '100' } }, '0.7500'],
  ['1000 USDT from 200 on', { fee: '0', triggerPrice: '200' }, '0.0000'],
])("the base coin's share of a grid that opens with %s", (_, params, share) => {
  expect(GridClassicProcessor.calculateBasePercentage({ ...good, ...params })).toBe(share);
});

// A setting for the pair itself overrides the level even downwards, from 1000 to 300, and may be a
// string. A setting for another pair has no effect, and the level `none` counts like `vip0`.
test.each([
  ['vip0', undefined, 'grid_v4', 250],
  ['none', undefined, 'grid_v4', 250],
  ['vip3', undefined, 'grid_v4', 500],
  ['mm', undefined, 'grid_v4', 1000],
  ['vip0', undefined, 'grid_v5', 500],
  ['mm', { 'BTC/USDT': '300' }, 'grid_v4', 300],
  ['vip0', { 'ETH/USDT': 300 }, 'grid_v4', 250],
] as const)('a member of level %s with the settings %j may have in a %s %i prices', (level, counts, type, most) => {
  const config = { trade_grid_max_count_config: counts };
  expect(GridClassicProcessor.queryGridV3MaxCount(level, 'BTC/USDT', config, type)).toBe(most);
});
