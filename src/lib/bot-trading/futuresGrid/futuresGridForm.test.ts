/*
 * Checks the form of a futures grid from typed values to the request that creates the bot.
 * `useUserParams` asks the exchange for its bounds and estimates, derives what the form shows, and
 * on a press yields either a request or a refusal. Most tests go through that hook with a faked
 * exchange answer and a faked clock; those about paying USDT for a pair in SOL call the steps one
 * by one, so that the price of SOL can be fixed. Answers are shared state of the spy and are put
 * back before each test.
 */
import { act, renderHook } from '@testing-library/react-native';
import { firstValueFrom, of } from 'rxjs';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { BTC_USDT, installTrader } from '../../trade/api/testing';
import type { WireTradeInfo } from '../../trade/wireFuturesGrid';
import { $st } from '../testing';
import { type FuturesGridForm, futuresGridParams, investBounds } from './futuresGridForm';
import { type FuturesGridRequest, futuresGridRequest } from './futuresGridRequest';
import { questionOf, useUserParams } from './GridV4FuturesProcessor';
import { getTradeInfoAPI } from './tradeInfo';

const PERP = { ...BTC_USDT, base: 'BTC.PERP', symbol: 'BTC.PERP/USDT', precisionCost: 2 };
/**
 * Quoted in SOL while the form pays in USDT, which makes a conversion necessary.
 */
const BY_SOL = { ...PERP, quote: 'SOL', quoteDisplay: 'SOL', symbol: 'BTC.PERP/SOL' };

/** A grid with prices at 100, 150 and 200, while the market is at 150. */
const FORM: FuturesGridForm = {
  symbolInfo: PERP,
  currentPrice: '150',
  top: '200',
  bottom: '100',
  count: '3',
  gridType: 'arithmetic',
  trend: 'long',
  leverage: '2',
  botType: 'future_grid_v4',
  invest: '1000',
  invest_coin: 'USDT',
  quoteAvailable: '5000',
  extraMargin: true,
  tradeAPI: { queryZorvikFeeRate: () => of({ makerFeeRate: '0.001', takerFeeRate: '0.002' }) } as unknown as TradeAPI,
  $st,
};

/**
 * The odd last decimals show the direction of rounding: the minimum goes up from 50.001 to 50.01,
 * the maximum down from 4000.009 to 4000, so neither displayed bound lies outside what the
 * exchange accepts.
 */
const ANSWER: WireTradeInfo = {
  min_investment: '50.001',
  max_investment: '4000.009',
  estimate_position_occupy_margin: '300.001',
  estimate_order_occupy_margin: '200',
  estimate_fee: '1',
  estimate_extra_margin: '0',
  estimate_liquidation_price_down: '60.001',
  estimate_liquidation_price_up: '',
  slippage: '0.002',
};

/**
 * The hook and `getTradeInfoAPI` both reach the exchange through this object, so replacing its
 * method here covers them.
 */
const asked = jest.spyOn(futuresGridCalls, 'tradeInfoAPI');
const answers = (change: Partial<WireTradeInfo> = {}) => asked.mockImplementation(() => of({ ...ANSWER, ...change }));

beforeAll(() => installTrader());
// `mockClear` forgets the calls but keeps the implementation, so the standard answer has to be set
// again after a test that changed it.
beforeEach(() => {
  jest.useFakeTimers();
  asked.mockClear();
  answers();
});
afterEach(() => jest.useRealTimers());

/**
 * The clock is moved on by 500 ms because the form doesn't have the exchange's answer straight
 * after the first render.
 */
function open(change: Partial<FuturesGridForm> = {}) {
  const view = renderHook((form: FuturesGridForm) => useUserParams(form), { initialProps: { ...FORM, ...change } });
  act(() => jest.advanceTimersByTime(500));
  return view;
}

/** Outcome of a press on the button that creates the bot. */
async function press({ result }: ReturnType<typeof open>) {
  const outcome: { request?: FuturesGridRequest; refusal?: unknown } = {};
  // The JSON round trip drops keys that are undefined, as sending would. Without it,
  // `not.toHaveProperty` would fail on a key that is present but undefined.
  await act(async () => {
    await firstValueFrom(result.current.getRequestInfo()).then(
      ({ request }) => Object.assign(outcome, { request: JSON.parse(JSON.stringify(request)) }),
      (refusal) => Object.assign(outcome, { refusal }),
    );
  });
  return outcome;
}

test('a form shows what the exchange would take, where the position would be closed by force, and the fee', () => {
  const { result, rerender } = open();
  expect(result.current).toMatchObject({
    fee: '0.001',
    minInvest: '50.01',
    maxInvest: '4000',
    investState: { state: 'normal' },
    liquidationPrice: '60.01',
    realMaxGrids: 251,
    emptyErrors: [],
    enableCreate: true,
  });
  // Each row changes the original form, not the one of the row before. The maximum itself is still
  // accepted, and one cent more is too large. The short grid has no liquidation price, because the
  // answer leaves the upper one empty.
  for (const [change, expected] of [
    [{ invest: '4000' }, { investState: { state: 'normal' }, enableCreate: true }],
    [{ invest: '4000.01' }, { investState: { state: 'large' }, enableCreate: false }],
    [{ invest: '' }, { emptyErrors: ['trade_investment'], enableCreate: false }],
    [{ count: '501' }, { realMaxGrids: 251, enableCreate: false }],
    [{ count: '1000000000' }, { profitPerGrid: undefined, enableCreate: false }],
    [{ trend: 'short' }, { liquidationPrice: undefined }],
  ] as const) {
    rerender({ ...FORM, ...change });
    expect(result.current).toMatchObject(expected);
  }
});

test('nothing can be created before the exchange has told its bounds', () => {
  // The clock isn't moved, so there is no answer yet: an unknown minimum doesn't mark the typed
  // sum as wrong, but it does block the button.
  const { result } = renderHook(() => useUserParams(FORM));
  expect(result.current).toMatchObject({ minInvest: '', investState: { state: 'normal' }, enableCreate: false });
});

const SOL_AT_150 = {
  needTransfer: true,
  quoteToUPrice: '150',
  quoToUSymbol: { ...BTC_USDT, symbol: 'SOL/USDT', precisionCost: 2 },
};

/**
 * Asks with a fixed SOL price and opening price, without rendering the hook.
 */
const ask = (form: FuturesGridForm) =>
  firstValueFrom(getTradeInfoAPI({ ...questionOf(form, SOL_AT_150), open_price: '150' }));

test('what is paid in USDT for a pair in another coin leaves room for a moving price', async () => {
  answers({ min_investment: '1', max_investment: '10', estimate_extra_margin: '2.66' });
  const form = { ...FORM, symbolInfo: BY_SOL };
  const tradeInfo = await ask(form);
  // The bounds of 1 and 10 SOL are narrowed by the factor 1.02: 1 × 150 × 1.02 = 153 and 10 × 150
  // / 1.02 = 1470.588, cut to 1470.58.
  expect(investBounds(tradeInfo, BY_SOL, SOL_AT_150)).toEqual(['153', '1470.58']);
  const fee = { fee: '0.001', error: '' };
  const params = futuresGridParams(form, { fee, quoteToUInfo: SOL_AT_150, tradeInfo }, { realMaxGrids: 251 });
  // Typed money is converted at the plain price and cut to two decimals: 1000 / 150 gives 6.66 and
  // 5000 / 150 gives 33.33. The bounds in SOL apply to 6.66.
  expect(params).toMatchObject({ invest: '6.66', quoteAvailable: '33.33', investState: { state: 'normal' } });
});

// The service needs 4 of 6.66 SOL for positions and orders.
const NEEDS_4 = {
  min_investment: '1',
  max_investment: '10',
  estimate_position_occupy_margin: '2.5',
  estimate_order_occupy_margin: '1.4',
  estimate_fee: '0.1',
  estimate_extra_margin: '2.66',
};

// The needs are 300.001 + 200 + 1 = 501.001, rounded up to 501.01, which leaves 498.99 of 1000 as
// the reserve. With 500 typed, the trading part stops at 500 and no reserve is left. A typed
// reserve comes on top of the investment and isn't taken out of it.
test.each([
  ['all of it trades where no reserve is needed', { invest: '1000.' }, {}, '1000', '0'],
  ['the service keeps what isn’t needed', {}, { estimate_extra_margin: '498.99' }, '501.01', '498.99'],
  ['a reserve is typed', { extraMargin: false, extraMarginAmount: '50' }, {}, '1000', '50'],
  ['it is never more than is typed', { invest: '500' }, { estimate_extra_margin: '1' }, '500', '0'],
])('the request names both parts of an investment: %s', async (_name, change, answer, trade, margin) => {
  answers(answer);
  const { request } = await press(open(change));
  expect(request).toMatchObject({
    quote_total_investment: trade,
    extra_margin: margin,
    base_total_investment: '0',
    leverage: '2',
    slippage: '0.002',
    open_price: '150',
  });
  // The coin is named just where the payment differs from the quote coin.
  expect(request).not.toHaveProperty('invest_coin');
});

// The needs of 4 out of 6.66 SOL are applied as a share of the typed sum: 1000 × 4 / 6.66 =
// 600.6006, rounded up to 600.61, and 399.39 remains. Typed parts go out unchanged, in USDT.
test.each([
  ['divides it as its own coin', {}, '600.61', '399.39'],
  ['takes both typed parts', { extraMargin: false, extraMarginAmount: '75' }, '1000', '75'],
])('of an investment in USDT for another coin, the service %s', async (_name, change, trade, margin) => {
  answers(NEEDS_4);
  const form = { ...FORM, symbolInfo: BY_SOL, ...change };
  const tradeInfo = await ask(form);
  const fee = { fee: '0.001', error: '' };
  const params = futuresGridParams(form, { fee, quoteToUInfo: SOL_AT_150, tradeInfo }, { realMaxGrids: 251 });
  const request = futuresGridRequest({ form, params, quoteToUInfo: SOL_AT_150, tradeInfo }, $st);
  expect(request).toMatchObject({ quote_total_investment: trade, extra_margin: margin, invest_coin: 'USDT' });
});

test('stops, delays and a moving range go along where they are set', async () => {
  const { request } = await press(
    open({
      stopLostPrice: '-0.1',
      stopLostHighPrice: '210',
      slStopType: 'profit_ratio',
      takeProfitPrice: '210',
      takeProfitDelay: '60',
      stopLostDelay: '0',
      movingInfo: { movingTrailingUpParam: '5', movingIndicatorType: 'ma' },
      enableSlippage: false,
    }),
  );
  expect(request).toMatchObject({
    loss_stop: '-0.1',
    loss_stop_type: 'profit_ratio',
    profit_stop: '210',
    profit_stop_type: 'price',
    profit_stop_delay: '60',
    moving_trailing_up_param: '5',
    moving_indicator_type: 'ma',
  });
  // A delay of 0 counts as not set, and switching slippage off removes the estimate that the
  // exchange gave.
  for (const key of ['loss_stop_high', 'loss_stop_delay', 'slippage']) expect(request).not.toHaveProperty(key);
});

// At 150 the trigger of 170 waits for a rise. At 180 a direction worked out afresh would wait for
// a fall, so the same rendered form has to be kept for both presses.
test('a grid that was to start on a rise isn’t sent to wait for a fall once the price has passed its trigger', async () => {
  const waiting = { ...FORM, triggerPrice: '170' };
  const view = open(waiting);
  expect((await press(view)).request).toMatchObject({ condition: '170', condition_direction: '1' });
  view.rerender({ ...waiting, currentPrice: '180' });
  expect((await press(view)).refusal).toBe('trigger_passed_rising BTC 170 USDT');
});

// The limits that these rows cross are a price of 150, a minimum of 50.01, a maximum of 4000 and a
// balance of 5000. The typed reserve counts towards the balance: 1000 + 4001 is more than 5000.
test.each([
  [{ symbolInfo: { ...PERP, quote: 'DOGE' } }, {}, { code: 100101 }],
  [{ trend: 'no_trend', bottom: '160' }, {}, 'grid_futures_low_need_lt_cur_price 150'],
  [{ invest: '50' }, {}, 'trade_invest_need_least 50.01 USDT'],
  [{ invest: '4001' }, {}, 'trade_invest_need_most 4000 USDT'],
  [{ quoteAvailable: '999' }, {}, 'trade_error_balance_not_enough'],
  [{ quoteAvailable: '50' }, {}, 'trade_error_balance_below_least'],
  [{ extraMargin: false, extraMarginAmount: '4001' }, {}, 'trade_error_balance_not_enough'],
  [{ extraMargin: false, extraMarginAmount: '-1' }, {}, 'gf_margin_below_0'],
  [{ leverage: '' }, {}, 'grid_futures_leverage_least'],
  [{ leverage: '-3' }, {}, 'grid_futures_leverage_least'],
  // The form still shows the old limits.
  [{}, { min_investment: '2000' }, 'trade_invest_need_least 2000 USDT'],
] as const)('a form with %j is refused when the exchange answers %j: %j', async (change, now, refusal) => {
  const view = open(change as Partial<FuturesGridForm>);
  // Changed after the form has opened, so the press must ask again: the form still shows 50.01
  // while the new minimum is 2000.
  answers(now);
  // Refusals with a text must match exactly; for one that is an object, the code is enough.
  expect((await press(view)).refusal).toEqual(typeof refusal === 'string' ? refusal : expect.objectContaining(refusal));
});
