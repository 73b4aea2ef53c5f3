/*
 * Checks a bot's form from typed texts to the request, along with the limits, minimum investments
 * and hand-made rows behind it. Most cases change a few fields of one valid form and run it
 * through `MartingaleAppProcessor`, which reports problems as flags. The request tests pass that
 * result on to `MartingaleAppRequestProcessor`, which throws the text of a refusal. Expected texts
 * consist of the message key and its parameters, as the `$st` of the tests writes them.
 */
import { BTC_USDT } from '../../trade/api/testing';
import { $st, outcome } from '../testing';
import { acceptRow, addRow, type MartingaleDIYRow, maxDrawback, STANDARD_ROWS } from './customScale';
import { getMaxSafetyOrdersByVolumeScale } from './limits';
import { MartingaleAppProcessor, type MartingaleForm } from './MartingaleAppProcessor';
import { MartingaleAppRequestProcessor } from './MartingaleAppRequestProcessor';
import { calcMTGDiyMinInvest, calculateMartingaleMinInvest } from './minInvest';

/**
 * Valid as it stands, so a case fails only through its own change: 3000 lies between the least
 * investment of 1256.45 and the balance of 5000. Percentages are written as a user types them.
 */
const FORM: MartingaleForm = {
  symbol: BTC_USDT,
  currentPrice: '1000',
  priceScaleType: 'percentage',
  priceScaleParams: '2',
  takeProfitRatio: '1',
  safetyOrders: '8',
  volume_scale: '1.5',
  amount: { moved: 'text', text: '3000', slider: 0 },
  balance: '5000',
};
/**
 * Laid over `FORM`, this is valid too: 0.5 is below the price step of 2, and 0.3 is below the
 * profit of 1. Cases that empty `supportBook` get a highest investment of 2000.
 */
const TRACKING: Partial<MartingaleForm> = {
  sub_order_type: 'smart_trade',
  price_scale_trailing_percentage: '0.5',
  take_profit_trailing_percentage: '0.3',
  supportBook: ['BTC/USDT'],
};

/**
 * The merge is shallow, so a change of `amount` must bring the whole object. That is why `invest`
 * copies the other fields of `FORM.amount`.
 */
const paramsOf = (change: Partial<MartingaleForm> = {}) => MartingaleAppProcessor({ ...FORM, ...change });
const invest = (text: string) => ({ amount: { ...FORM.amount, text } });
const request = (change: Partial<MartingaleForm>) => MartingaleAppRequestProcessor(paramsOf(change), $st);

// Scales are compared as numbers, so "2.0" and "1.50" find the entries 2 and 1.5. A scale without
// an entry, such as 2.5, gets 5.
test.each([
  ['2.0', 12],
  [1, 50],
  ['1.50', 15],
  ['2.5', 5],
])('a volume scale of %s allows up to %i safety orders', (scale, most) => {
  expect(getMaxSafetyOrdersByVolumeScale(scale)).toEqual(
    expect.objectContaining({ minSafetyOrder: 1, maxSafeOrder: most }),
  );
});

test('the least investment grows with the orders of a round', () => {
  // Every order is worth 5 USDT at least: 5 x 50.2578125 x 5, and 5 x 11 x 5.
  expect(calculateMartingaleMinInvest(BTC_USDT, 8, '1.5', '1000')).toBe('1256.45');
  // With a scale of 1 the formula for a growing series would divide by zero, so this covers the
  // separate branch: 10 safety orders and the first buy make 11.
  expect(calculateMartingaleMinInvest(BTC_USDT, 10, '1', '1000')).toBe('275');
  // 7 shares of 5 USDT, and a fifth more.
  expect(calcMTGDiyMinInvest(BTC_USDT, [{ shares: '3' }, { shares: '4' }], '1000')).toBe('42');
  expect(calcMTGDiyMinInvest(BTC_USDT, 'none', '1000')).toBe('');
  // 50 orders, each 15% lower: the last one is worth less than a thousandth of the first.
  const deep = paramsOf({ priceScaleParams: '15', safetyOrders: '50', volume_scale: '1' });
  // If all prices were the same, 5 x 51 x 5 = 1275 would do. The far higher bound proves that the
  // shrinking value of the lower orders counts.
  expect(Number(deep.minInvest)).toBeGreaterThan(100_000);
  expect(paramsOf({ currentPrice: '' }).minInvest).toBe('');
});

// The first two cases differ only in the kind of bot: a step of 0.15% passes the ordinary minimum
// of 0.1%, but not the 0.2% for tracking bots. In the second, the trailing 0.5 exceeds the step as
// well, yet only the step is marked. 16 safety orders exceed the 15 allowed at a scale of 1.5,
// which also leaves the least investment empty.
test.each<[Partial<MartingaleForm>, object]>([
  [{ priceScaleParams: '0.15' }, { isPriceScaleError: false }],
  [
    { ...TRACKING, priceScaleParams: '0.15' },
    { isPriceScaleError: true, isPriceScaleTrailingError: false },
  ],
  [{ ...TRACKING, price_scale_trailing_percentage: '2' }, { isPriceScaleTrailingError: true }],
  [{ ...TRACKING, take_profit_trailing_percentage: '0.05' }, { isTakeProfitTrailingError: true }],
  [{ takeProfitRatio: '0.19' }, { isTakeProfitError: true }],
  [
    { safetyOrders: '16' },
    { safetyOrderError: { type: 'rangeError', min: 1, max: 15 }, minInvest: '', minInvestDisplay: '' },
  ],
  [invest('6000'), { investState: { state: 'large', min: '1256.45', max: '5000' } }],
  [
    { ...TRACKING, supportBook: [] },
    { maxLimit: '2000', investState: { state: 'large', min: '1256.45', max: '2000' } },
  ],
  [{ balance: undefined }, { availableBalance: '', investState: { state: 'normal', min: '1256.45', max: '' } }],
  [
    { priceScaleParams: '', takeProfitRatio: '', ...invest('') },
    { emptyErrors: ['martingale_price_scale', 'martingale_take_profit_ratio', 'trading_total_investment'] },
  ],
])('a form with %j shows %j', (change, shown) => {
  // Only the named fields are compared; a case says nothing about the rest of the result.
  expect(paramsOf(change)).toMatchObject(shown);
});

test('a request has fractions, and only what is set', () => {
  // The round trip through JSON leaves what a server would get, without undefined fields. The
  // direction is "-1" because the trigger of 900 lies below the current price of 1000.
  expect(JSON.parse(JSON.stringify(request({ triggerPrice: '900', stop_loss_percentage: '-10' })))).toEqual({
    sub_order_type: 'normal',
    type: 'martingale',
    quote: 'USDT',
    portfolio: [
      {
        base: 'BTC',
        price_scale_type: 'percentage',
        price_scale_param: '0.02',
        take_profit_ratio: '0.01',
        safety_orders: 8,
        volume_scale: '1.5',
        condition: '900',
        condition_direction: '-1',
      },
    ],
    quote_total_investment: '3000',
    stop_loss_percentage: -0.1,
  });
  const rows = [
    { price_scale: '0', shares: '1', tp: '0' },
    { price_scale: '1.5', shares: '2', tp: '0.3' },
  ];
  // The rows travel as one JSON text, so even the order of their keys matters here. The first row
  // is the first buy, hence two rows make one safety order.
  const [coin] = request({ ...TRACKING, priceScaleType: 'custom', priceScaleParams: rows }).portfolio;
  expect(coin).toMatchObject({
    price_scale_param:
      '{"data":[{"price_scale":"0","shares":"1","tp":"0"},{"price_scale":"0.015","shares":"2","tp":"0.003"}]}',
    safety_orders: 1,
    take_profit_trailing_percentage: '0.003',
  });
  // For a tracking bot, a trailing percentage that is undefined and one that is empty both have to
  // arrive as "0".
  const empty = { price_scale_trailing_percentage: undefined, take_profit_trailing_percentage: '' };
  const [plain] = request({ ...TRACKING, ...empty, priceScaleType: 'custom', priceScaleParams: rows }).portfolio;
  expect(plain).toMatchObject({ price_scale_trailing_percentage: '0', take_profit_trailing_percentage: '0' });
});

/**
 * Without `limit`, `leastOrderCost` has only the minimums from `SimpleTrading` to go by.
 */
const fixed = (step: string) => ({
  priceScaleType: 'fixed_num' as const,
  priceScaleParams: step,
  symbol: { ...BTC_USDT, limit: undefined },
});
const delay = (time: number) => ({ signal: { type: 'time_lapse', param: { time }, name: '' } });

// Several cases sit right on a border. Trailing values equal to the step (2) or to the profit (1)
// are refused, so they must be strictly lower. A fixed step of 130 fails because 1000 - 8 x 130 is
// below zero. For an investment of 1256 the message names 1,382.10, which is 1256.45 and a tenth
// more, rounded up.
test.each<[Partial<MartingaleForm>, string]>([
  [{ ...TRACKING, ...fixed('10') }, 'Tracking bots need a price step in percent'],
  [{ ...TRACKING, price_scale_trailing_percentage: '2' }, 'error_price_scale_trailing_percentage_range 0.1%'],
  [{ ...TRACKING, take_profit_trailing_percentage: '1' }, 'error_take_profit_trailing_percentage_range 0.1%'],
  [{ priceScaleType: 'custom', priceScaleParams: [] }, 'error_martingale_DIY_price_scale_length_low'],
  [{ priceScaleParams: '15.1' }, 'number_input_range_error 0.1% 15%'],
  [
    { ...TRACKING, priceScaleParams: '0.15', price_scale_trailing_percentage: '0.1' },
    'number_input_range_error 0.2% 15%',
  ],
  [fixed('0'), 'trade_input_param_please martingale_price_scale'],
  [fixed('130'), 'martingale_error_price_scale_fix_num_min_price_low'],
  [{ takeProfitRatio: '0.1' }, 'martingale_take_profit_ratip_min_error 0.2%'],
  [invest('1256'), 'trade_error_low_cost 1,382.10 USDT'],
  [invest('5001'), 'trade_error_balance_not_enough'],
  [{ ...TRACKING, supportBook: [] }, 'trade_error_high_cost 2000 USDT'],
  [{ safetyOrders: '16' }, 'number_input_range_error 1 15'],
  [{ triggerPrice: '900', triggerDirection: '1' }, 'trigger_passed_rising BTC 900 USDT'],
  [{ triggerPrice: '1100', triggerDirection: '-1' }, 'trigger_passed_falling BTC 1,100 USDT'],
  [delay(0), 'martingale_signal_param_time_lapse_time_error 1 86400'],
  [delay(86_401), 'martingale_signal_param_time_lapse_time_error 1 86400'],
  [{ stop_loss_percentage: '-101' }, 'martingale_error_stop_loss_percentage_min -100%'],
  [{ stop_loss_percentage: '-5', unrealized_stop_loss_percentage: '-5' }, 'martingale_error_stop_loss_only_active_one'],
  [{ stopPrice: '5', downStopPrice: '5' }, 'martingale_error_stop_price_upper_need_more_than_lower'],
])('a bot with %j is refused: %s', (change, text) => {
  expect(outcome(() => request(change))).toBe(text);
});

// Counterparts of the refusals, just inside the limits: 1000 - 8 x 100 still leaves 200, and a
// stop loss of exactly -100% passes. An upper stop price of "0" isn't held against the lower one
// of 5.
test.each<Partial<MartingaleForm>>([
  fixed('100'),
  delay(1),
  { stop_loss_percentage: '-100' },
  { stopPrice: '0', downStopPrice: '5' },
  { ...TRACKING, priceScaleParams: '0.2', price_scale_trailing_percentage: '0.1' },
])('a bot with %j can begin', (change) => {
  expect(outcome(() => request(change))).toHaveProperty('portfolio');
});

describe('rows laid out by hand', () => {
  const add = (rows: readonly MartingaleDIYRow[]) => addRow(rows, false, $st);

  test('each new one grows like the two before it, up to 10000 shares', () => {
    // Each new row is the square of the last divided by the one before: 4 / 1 = 4, 16 / 2 = 8, 64
    // / 4 = 16.
    expect(add(add(add(STANDARD_ROWS))).map(({ shares }) => shares)).toEqual(['1', '2', '4', '8', '16']);
    const steep = add([
      { price_scale: '0', shares: '1' },
      { price_scale: '1', shares: '200' },
    ]);
    // 200 x 200 / 1 = 40000 is cut to 10000. The rows then hold 10201 shares together, so the next
    // call is refused for its total.
    expect(steep.at(-1)).toEqual({ price_scale: '1', shares: '10000' });
    expect(outcome(() => add(steep))).toBe('martingale_DIY_error_shares_exceed 10,000');
    // One share each keeps the total at 25, so only the number of rows can be the reason for the
    // refusal.
    const many = Array.from({ length: 25 }, () => ({ price_scale: '1', shares: '1' }));
    expect(outcome(() => add(many))).toBe('martingale_DIY_error_orders_exceed 25');
    // Falls multiply rather than add up: 0.99 x 0.98 = 0.9702, which is 2.98% and not 3%.
    expect(maxDrawback([...STANDARD_ROWS, { price_scale: '2', shares: '1' }])).toBe('-2.98%');
  });

  const earlier = { price_scale: '2', shares: '3', tp: '0.5' };
  const refusal = 'martingale_DIY_trailing_need_less_than_price_scale_tip';
  // Each case is laid over `earlier`. A refusal drops all that was typed, so the valid 9 shares go
  // too when `tp` equals the step of 2; 1.9 is low enough.
  test.each<[object, object]>([
    [{ price_scale: '' }, { row: earlier }],
    [{ price_scale: '100', shares: '9' }, { row: earlier }],
    [{ shares: '0' }, { row: earlier }],
    [{ tp: '' }, { row: { ...earlier, tp: '0' } }],
    [
      { tp: '2', shares: '9' },
      { row: earlier, refusal },
    ],
    [{ tp: '1.9', shares: '9' }, { row: { price_scale: '2', shares: '9', tp: '1.9' } }],
  ])('a row that is left with %j', (typed, accepted) => {
    const place = { isFirst: false, supportTracking: true };
    expect(acceptRow(earlier, { ...earlier, ...typed }, place, $st)).toEqual(accepted);
  });
});
