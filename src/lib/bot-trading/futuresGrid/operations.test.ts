/*
 * Checks the forms that change a running futures grid, with the exchange's answers mocked. A case
 * usually sets the answer with `answers`, renders a hook through `draw`, which moves the fake
 * clock so that the check can run, and then compares the state that the hook returns. The tables
 * sit on the borders: an amount equal to a limit, and one just past it. Spies and timers are
 * renewed around each test, so no answer reaches the next one.
 */
import { act, renderHook } from '@testing-library/react-native';
import { firstValueFrom, of } from 'rxjs';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import { installTrader } from '../../trade/api/testing';
import { $st } from '../testing';
import { GFLeverageSettingProcessor } from './leverageSetting';
import { useGFDWMarginCheckInfo } from './marginTransfer';
import { usePauseResumeCheckInfo } from './pauseResume';
import { calcPercentBasedOnNum, GFReducePositionProcessor, useReducePositionDetailInfo } from './reducePosition';
import { futuresGrid } from './testing';
import { GFWithdrawnProfitProcessor } from './withdrawProfit';

/** Lets the exchange give this answer to every question. */
function answers<K extends keyof typeof futuresGridCalls>(call: K, answer: object) {
  // The default comes before the spread, so a case can override it with `check_result: false`.
  // `of` answers as soon as it is subscribed to, so only timers can delay a result.
  return jest.spyOn(futuresGridCalls, call).mockImplementation((() => of({ check_result: true, ...answer })) as never);
}

beforeAll(() => installTrader());
beforeEach(() => void jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  // Without this, a spied call would keep its answer in the tests that follow.
  jest.restoreAllMocks();
});

function draw<I, O>(hook: (inputs: I) => O, inputs: I): O {
  const { result } = renderHook(hook, { initialProps: inputs });
  // Timers due within 500 ms fire inside `act`, so the state they set is rendered before
  // `result.current` is read. This needs the fake timers of `beforeEach`.
  act(() => jest.advanceTimersByTime(500));
  return result.current;
}

// The exchange allows 10 here, so 10.01 is too much. For the stop-loss, the profit left must fall
// below the stop: 80 − 30 = 50 doesn't reach a stop at 50, but 80 − 30.01 = 49.99 does. As a
// ratio, 20 / 1000 = 0.02 isn't below 0.02, but is below 0.021. A stop at a price doesn't depend
// on the profit.
test.each([
  ['0', {}, '', false, false],
  ['10', {}, '', true, false],
  ['10.01', {}, 'grid_futures_cur_profit_info_error', false, false],
  ['30', { loss_stop_type: 'profit_amount', loss_stop: '50' }, undefined, undefined, false],
  ['30.01', { loss_stop_type: 'profit_amount', loss_stop: '50' }, undefined, undefined, true],
  // A profit of 20 is left, on an investment of 1000.
  ['60', { loss_stop_type: 'profit_ratio', loss_stop: '0.02' }, undefined, undefined, false],
  ['60', { loss_stop_type: 'profit_ratio', loss_stop: '0.021' }, undefined, undefined, true],
  ['60', { loss_stop_type: 'price', loss_stop: '80' }, undefined, undefined, false],
])(
  'taking out %s of 80 with %j: error %j, ready %j, reaches the stop-loss %j',
  (profit, stop, error, ready, reaches) => {
    answers('withDrawProfitCheckAPI', { max_amount: '10' });
    // The two amounts differ on purpose: 20 / 900 is about 0.022, which isn't below 0.021, so the
    // last ratio case fails if the wrong one divides.
    const exchangeOrder = futuresGrid(
      { init_quote_amount: '900', quote_investment: '1000', ...stop },
      { totalProfit: 80 },
    );
    const sheet = draw(GFWithdrawnProfitProcessor, { exchangeOrder, profit, open_price: '100', $st });
    expect(sheet.stopLossTriggerArrived).toBe(reaches);
    // Rows about the stop-loss leave the error undefined, and their error and readiness aren't
    // compared.
    if (error !== undefined) expect(sheet).toMatchObject({ profitError: error, enableCommit: ready });
  },
);

test('before the exchange has told what can be taken out, no amount is too much', () => {
  const exchangeOrder = futuresGrid();
  // Rendered without `draw`, so the clock stands still and no check has answered yet.
  const { result } = renderHook(() =>
    GFWithdrawnProfitProcessor({ exchangeOrder, profit: '10', open_price: '100', $st }),
  );
  expect(result.current.profitError).toBe('');
});

test.each([
  // Half of 15 steps, rounded up.
  ['0.015', undefined, 50, 8],
  ['0.01', 4, 33.3, 34],
  // Floating-point numbers would give one step more.
  ['0.07', 2, 100, 7],
  ['0.01', 4, 0, 0],
])('of orders of %s with %s decimals, %s percent are %s steps', (per_volume, amount, percent, steps) => {
  // The first row expects 8 steps although 5 are allowed: the limit doesn't cap `reduce_num`.
  answers('reducePositionCheckAPI', { max_reduce_num: 5 });
  const symbolInfo = amount === undefined ? undefined : { amount };
  const exchangeOrder = futuresGrid({ per_volume });
  const inputs = { exchangeOrder, symbolInfo, curPrice: '100', reduce_num_percent: percent, $st };
  expect(draw(GFReducePositionProcessor, inputs).reduce_num).toBe(steps);
});

describe('a smaller position', () => {
  // Orders of 0.003 with 3 decimals have three steps, so the smallest change is a third, about
  // 33.33 percent.
  const symbolInfo = { amount: 3 };
  const exchangeOrder = futuresGrid(
    { per_volume: '0.003', loss_stop_type: 'profit_amount', loss_stop: '50' },
    { totalProfit: 80 },
  );
  const reduce = (reduce_num_percent: number) =>
    draw(GFReducePositionProcessor, { exchangeOrder, symbolInfo, curPrice: '100', reduce_num_percent, $st });

  // 5 percent round up to 1 step, 66 to 2 and 67 to 3, which is over the 2 allowed; 2 of 3 steps
  // are told as 66.66. For the stop-loss, 80 − 20 − 10 leaves exactly 50, which doesn't reach it,
  // while 10.01 leaves 49.99, which does.
  test.each([
    [5, '10', undefined, false],
    [66, '10.01', undefined, true],
    [67, '10', 'gf_reduce_position_lower_than_max 66.66', false],
  ])('of %s percent that takes %s of the profit: error %j, reaches the stop-loss %j', (percent, pnl, error, risk) => {
    answers('reducePositionCheckAPI', { max_reduce_num: 2, reduce_gridprofit: '20', reduce_pnl: pnl });
    expect(reduce(percent)).toMatchObject({
      minPercent: expect.closeTo(33.33, 1),
      checkInputError: error,
      stopLossRisk: risk,
    });
  });

  test('says why it can’t be, and asks nobody about less than a percent', async () => {
    const asked = answers('reducePositionCheckAPI', {
      check_result: false,
      reason: 'REDUCE_TOO_MUCH',
      max_reduce_num: 2,
    });
    expect(reduce(100).checkInfoError).toBe('gf_reduce_position_reduce_too_much_error');
    // Forgets the calls made for 100 percent but keeps the mocked answer, so the next expectation
    // covers 0 percent alone.
    asked.mockClear();
    const none = reduce(0);
    expect(asked).not.toHaveBeenCalled();
    // `catch(String)` turns the failure into its text, so that it can be compared.
    expect(await firstValueFrom(none.submit()).catch(String)).toBe('gf_reduce_position_empty_error');
  });

  test('is told as large as it will be: 5 percent are a whole step of three', () => {
    const checkInfo = { check_result: true, max_reduce_num: 2, reduce_amount: '7', estimate_delta_profit: '-1' };
    // Called outside a render, which works only as long as this function uses none of React's own
    // hooks.
    const detail = (reduce_num: number) =>
      useReducePositionDetailInfo({ reduce_num, checkInfo, exchangeOrder, symbolInfo });
    expect(detail(1)).toMatchObject({ real_reduce_num_percent: '33.33', reduceAmount: '7', hasLoss: true });
    // Three steps are asked for but 2 are allowed, so the percentage is that of 2 steps.
    expect(detail(3)).toMatchObject({ real_reduce_num_percent: '66.66' });
    expect(detail(0)).toMatchObject({ reduceAmount: '--', hasLoss: false });
    // An order of zero has no steps to divide by, and the answer is 0 rather than an infinite
    // number.
    expect(calcPercentBasedOnNum('0', 1, symbolInfo)).toBe(0);
  });
});

/** Liquidation prices: [up before, down before, up after, down after]. */
const limits = ([up, down, upAfter, downAfter]: readonly string[]) => ({
  estimate_liquidation_price_up: up,
  estimate_liquidation_price_down: down,
  estimate_liquidation_price_up_after: upAfter,
  estimate_liquidation_price_down_after: downAfter,
});

// The ratio is the change divided by the price before: (90 − 100) / 100 = −0.1 and (180 − 150) /
// 150 = 0.2. A long grid tells only the lower side and a short one only the upper. A price of 0
// means that there is none, so no ratio is given if it stands before or after.
test.each([
  ['long', ['150', '100', '140', '90'], { liqUpRatio: undefined, liqDownRatio: '-0.1' }],
  ['short', ['150', '100', '180', '90'], { liqUpRatio: '0.2', liqDownRatio: undefined }],
  ['no_trend', ['150', '100', '180', '90'], { liqUpRatio: '0.2', liqDownRatio: '-0.1' }],
  ['no_trend', ['150', '0', '0', '0'], { liqUpRatio: undefined, liqDownRatio: undefined }],
  ['no_trend', ['0', '0', '150', '50'], { liqUpRatio: undefined, liqDownRatio: undefined }],
] as const)('another leverage for a %s grid, with liquidation prices at %j: %j', (trend, prices, liqRatioInfo) => {
  answers('leverageSettingCheckAPI', { delta_quote_investment: '0', ...limits(prices) });
  const inputs = { exchangeOrder: futuresGrid({ trend }), curPrice: '100', leverage: '3', $st };
  expect(draw(GFLeverageSettingProcessor, inputs)).toMatchObject({ liqRatioInfo });
});

// The added investment changes the divisor: 100 / (1000 + 250) = 0.08 and 100 / (1000 − 500) =
// 0.2. A ratio equal to the stop counts as reached here, for the stop-loss as for the stop-profit.
test.each([
  ['250', '0.08', { loss_stop: '0.08', loss_stop_type: 'profit_ratio' }, [true, false]],
  ['250', '0.08', { loss_stop: '0.079', loss_stop_type: 'profit_ratio' }, [false, false]],
  ['250', '0.08', { loss_stop: '', loss_stop_type: 'profit_ratio' }, [false, false]],
  ['-500', '0.2', { profit_stop: '0.2', profit_stop_type: 'profit_ratio' }, [false, true]],
])(
  '%s more for another leverage make 100 of 1000 a profit of %s; stops at %j are reached: %j',
  (delta, ratio, stops, risks) => {
    answers('leverageSettingCheckAPI', { delta_quote_investment: delta });
    const exchangeOrder = futuresGrid(
      { loss_stop: '', profit_stop: '', ...stops },
      { totalProfit: 100, totalCost: 1000 },
    );
    const sheet = draw(GFLeverageSettingProcessor, { exchangeOrder, curPrice: '100', leverage: '3', $st });
    expect(sheet.leverageSettingInfo).toEqual({ ratioOrigin: '0.1', ratioAfterLeverageSetting: ratio });
    expect([sheet.stopLossRisk, sheet.stopProfitRisk]).toEqual(risks);
  },
);

test('margin that can move is cut to what can be typed, and liquidation prices are told a little early', () => {
  const asked = answers('DWMarginParamsCheckAPI', {
    max_amount: '12.349',
    estimate_liquidation_price_up_after: '12.349',
    estimate_liquidation_price_down_after: '12.341',
  });
  // `precisionCost` is left out, so amounts take the 2 decimals of prices as well.
  const inputs = { orderId: '1', type: 'in', open_price: '100', precision: 2 } as const;
  expect(draw(useGFDWMarginCheckInfo, { ...inputs, extra_margin: '0' }).checkInfo).toMatchObject({
    max_amount: '12.34',
    estimate_liquidation_price_up_after: '12.34',
    estimate_liquidation_price_down_after: '12.35',
  });
  // An empty amount gives no params and so no question, unlike the typed 0 above, which is asked
  // about.
  asked.mockClear();
  draw(useGFDWMarginCheckInfo, { ...inputs, extra_margin: '' });
  expect(asked).not.toHaveBeenCalled();
});

const AT_ONCE = 'grid_futures_resume_liq_warning_current_price_msg_after';
const IN_RANGE = 'grid_futures_resume_liq_warning_range_msg_after';
// A long grid looks only at the lower price and a short one only at the upper, so 95 above a long
// grid gives no warning. A limit equal to the current price of 100 warns of closing at once, 90
// still counts as inside the range, and 89 doesn't. An upper price of 0 is no limit; taken as a
// number, it would always seem reached.
test.each([
  ['long', ['150', '100'], AT_ONCE],
  ['long', ['150', '90'], IN_RANGE],
  ['long', ['95', '89'], null],
  ['short', ['100', '120'], AT_ONCE],
  ['short', ['110', '120'], IN_RANGE],
  ['short', ['0', '120'], null],
  ['no_trend', ['0', '95'], IN_RANGE],
  ['no_trend', ['0', '0'], null],
] as const)(
  'a %s grid at 100 that resumes with liquidation prices at %j is warned: %j',
  (trend, [up, down], warning) => {
    // The check is refused here, and the warning is expected all the same.
    answers('pauseResumeCheckAPI', { check_result: false, ...limits(['', '', up, down]) });
    const exchangeOrder = futuresGrid({ trend, status: 'paused' });
    const inputs = { orderId: '1', type: 'resume', open_price: '100', exchangeOrder } as const;
    const sheet = draw((asked: typeof inputs) => usePauseResumeCheckInfo(asked, $st), inputs);
    expect(sheet.liquidPriceAdversely).toBe(warning);
  },
);

test.each([
  ['pause', 'paused', -100],
  ['resume', 'running', -101],
] as const)('nobody is asked to %s a grid that is %s', (type, status, code) => {
  // The spy is there only to prove that the call isn't made.
  const asked = answers('pauseResumeCheckAPI', {});
  const inputs = { orderId: '1', type, open_price: '100', exchangeOrder: futuresGrid({ status }) };
  expect(draw((question: typeof inputs) => usePauseResumeCheckInfo(question, $st), inputs).error).toMatchObject({
    code,
  });
  expect(asked).not.toHaveBeenCalled();
});
