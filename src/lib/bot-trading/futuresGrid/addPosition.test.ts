/*
 * Runs the forms that add money to a running futures grid or change its range against a mocked
 * exchange. `asked` stands for the check and `sent` for the change itself, so the tests can tell a
 * question from an order. `answers` sets what the check replies and has to be called before a form
 * is drawn. `draw` renders a hook, lets its timers run and returns the state at that moment, which
 * `add` and `adjust` use with their own default inputs.
 */
import { act, renderHook } from '@testing-library/react-native';
import { firstValueFrom, of, throwError } from 'rxjs';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import { BTC_USDT, installTrader } from '../../trade/api/testing';
import type { WireAdjustCheck } from '../../trade/wireFuturesGrid';
import { $st } from '../testing';
import { type AddPositionInputs, GFAddPositionProcessor } from './addPosition';
import { checkAdjustParams } from './adjustCheck';
import type { AdjustInputs } from './adjustParams';
import { GFAdjustPriceRangeWithoutBaseProcessor } from './priceRange';
import { futuresGrid } from './testing';

const asked = jest.spyOn(futuresGridCalls, 'adjustParamsCheckAPI');
const sent = jest.spyOn(futuresGridCalls, 'adjustParamsAPI').mockReturnValue(of('done'));
/**
 * With two decimals the default limits become 10.01 and 500: the minimum is rounded up and the
 * maximum down, so neither widens the range.
 */
const answers = (change: Partial<WireAdjustCheck> = {}) =>
  asked.mockImplementation(() =>
    of({
      check_result: true,
      min_investment: '10.001',
      max_investment: '500.009',
      estimate_investment: '100',
      estimate_extra_margin: '0',
      ...change,
    }),
  );

const INPUTS: AddPositionInputs = {
  exchangeOrder: futuresGrid({}, { totalProfit: 11, totalCost: 100 }),
  symbolInfo: { ...BTC_USDT, precisionCost: 2 },
  curPrice: '100',
  invest: '100',
  balance: '1000',
  $st,
};

beforeAll(() => installTrader());
beforeEach(() => {
  jest.useFakeTimers();
  // Clearing forgets the recorded calls but keeps implementations, so `sent` still answers 'done'.
  // `asked` may carry the reply of an earlier test and is set again.
  jest.clearAllMocks();
  answers();
});
afterEach(() => jest.useRealTimers());

function draw<I, O>(hook: (inputs: I) => O, inputs: I): O {
  const { result } = renderHook(hook, { initialProps: inputs });
  // Fires the timers due within 500 ms, inside `act` so that the resulting state is rendered
  // before it is read.
  act(() => jest.advanceTimersByTime(500));
  return result.current;
}
const add = (change: Partial<AddPositionInputs>) => draw(GFAddPositionProcessor, { ...INPUTS, ...change });

// A minimum of 130 above a maximum of 120 leaves no room. That refuses added money, and also new
// prices that cost 100, but not new prices whose estimates are both zero.
test.each([
  ['invest_in', {}, true],
  ['invest_in', { min_investment: '130', max_investment: '120' }, false],
  ['adjust_params', { min_investment: '130', max_investment: '120' }, false],
  ['adjust_params', { min_investment: '130', max_investment: '120', estimate_investment: '0' }, true],
] as const)('whether %s can be, for %j: %j', async (type, change, isAccepted) => {
  answers(change);
  const question = { orderId: '1', type, quote_investment: '100', open_price: '100' };
  const { check_result, reason } = await firstValueFrom(checkAdjustParams(question, 2));
  expect([check_result, reason]).toEqual(isAccepted ? [true, undefined] : [false, 'NO_ADD_POSITION_QUOTA']);
});

// The balance comes first: 1001 exceeds both the balance of 1000 and the limit of 500, and only
// the balance is reported. An empty field shows no error but can't be committed. In the last row
// 0.001 × 60000 × 1.02 gives 61.2, and 0.01 × 60000 / 1.02 gives 588.235, cut to 588.23.
test.each([
  [{}, {}, '', 'trade_investment (10.01 – 500 USDT)', true],
  [{ invest: '' }, {}, '', 'trade_investment (10.01 – 500 USDT)', false],
  [{ invest: '1001' }, {}, 'not_enough_balance', 'trade_investment (10.01 – 500 USDT)', false],
  [{ invest: '500.01' }, {}, 'trade_invest_need_most 500 USDT', 'trade_investment (10.01 – 500 USDT)', false],
  [{ invest: '10' }, {}, 'trade_invest_need_least 10.01 USDT', 'trade_investment (10.01 – 500 USDT)', false],
  [
    {},
    { check_result: false, reason: 'EXCEED_NOTIONAL_LIMIT' },
    'gf_add_position_error_margin_notional_limit',
    'trade_investment (10.01 – 500 USDT)',
    false,
  ],
  // 100 USDT are 0.00163398 BTC, with 2 % of room for another price.
  [
    {
      convertingInfo: { unitPrice: '60000', unit: 'USDT', precision: 2 },
      symbolInfo: { ...BTC_USDT, precisionCost: 8 },
    },
    { min_investment: '0.001', max_investment: '0.01' },
    '',
    'trade_investment (61.2 – 588.23 USDT)',
    true,
  ],
] as const)(
  'a sheet with %j that is answered %j says %j',
  (change, answer, investError, inputPlaceHolder, enableCommit) => {
    answers(answer);
    expect(add(change)).toMatchObject({ investError, inputPlaceHolder, enableCommit });
  },
);

test('what is typed in USDT reaches a grid that is quoted in another coin with room for a moving price', () => {
  // At a unit price of 1 the room of 2 % is plain to see: 102 / 1.02 is 100. The second amount is
  // 100 / 61200, cut to eight decimals.
  add({ invest: '102', convertingInfo: { unitPrice: '1', unit: 'USDT' } });
  add({
    invest: '100',
    symbolInfo: { ...BTC_USDT, precisionCost: 8 },
    convertingInfo: { unitPrice: '60000', unit: 'USDT', precision: 2 },
  });
  expect(asked.mock.calls.map(([{ quote_investment }]) => quote_investment)).toEqual(['100', '0.00163398']);
});

test('a sheet without room says so outside its field', () => {
  answers({ min_investment: '130', max_investment: '120' });
  // The field is empty here, so the message comes from the answer alone and not from a typed
  // amount.
  expect(add({ invest: '' })).toMatchObject({ investErrorOutside: { errorType: 'no_quota' }, enableCommit: false });
  answers({ check_result: false, reason: 'MARGIN_NOT_ENOUGH' });
  expect(add({})).toMatchObject({ investErrorOutside: { errorType: 'margin_not_enough' }, enableCommit: false });
});

// The warning starts at 1.05 times the stop: 0.05 gives 0.0525, still below the ratio of 0.055,
// while 0.053 gives 0.05565 and reaches it. A negative ratio or a stop given as an amount never
// warns here.
test.each([
  // A profit of 11 is 11 % of 100, and 5.5 % of 200.
  ['profit_ratio', '0.05', false],
  ['profit_ratio', '0.053', true],
  ['profit_ratio', '-0.1', false],
  ['profit_amount', '50', false],
])('a stop-loss (%s) of %s is near after more money has come: %j', (loss_stop_type, loss_stop, stopLossRisk) => {
  const exchangeOrder = futuresGrid({ loss_stop_type, loss_stop }, { totalProfit: 11, totalCost: 100 });
  expect(add({ exchangeOrder })).toMatchObject({ stopLossRisk });
});

test('only what the exchange consents to is sent, and a second try with nothing typed releases no money', async () => {
  // Draws a new form for each press and returns an error as a value, so refusals and successes are
  // compared in the same way.
  const press = (change: Partial<AddPositionInputs> = {}) => {
    const sheet = add(change);
    return act(() => firstValueFrom(sheet.submit()).catch((error) => error));
  };
  expect(await press({ invest: '' })).toBe('trade_error_input_invest');
  expect(await press({ curPrice: undefined })).toBe('trade_query_ticker_error');
  answers({ check_result: false, reason: 'LESS_THAN_MIN_INVESTMENT' });
  expect(await press()).toBe('gf_add_position_error_less_than_min_investment');
  // The question without an amount is accepted while the one with the typed amount fails. The
  // acceptance of '0' must not let the real amount through.
  asked.mockImplementation(({ quote_investment }) =>
    quote_investment === '0'
      ? of({ check_result: true } as WireAdjustCheck)
      : throwError(() => ({ code: 7, message: 'no', path: '' })),
  );
  expect(await press()).toMatchObject({ code: 7 });
  expect(sent).not.toHaveBeenCalled();
  answers();
  // The trailing point is dropped before the amount is sent.
  expect(await press({ invest: '100.' })).toBe('done');
  expect(sent.mock.calls).toEqual([[expect.objectContaining({ quote_investment: '100', open_price: '100' })]]);
});

const adjust = (change: Partial<AdjustInputs>) =>
  draw(GFAdjustPriceRangeWithoutBaseProcessor, {
    ...INPUTS,
    invest: '',
    top: '120',
    bottom: '80',
    row: '9',
    ...change,
  });

test('other prices cost what the exchange says, and just that is asked about again and sent', async () => {
  answers({ check_result: false, reason: 'LESS_THAN_MIN_INVESTMENT', estimate_investment: '33.333' });
  const sheet = adjust({});
  // The estimate of 33.333 is rounded up to 33.34 and shown although the check refused the change,
  // because the form was asked with no investment of its own.
  expect(sheet).toMatchObject({ invest: '33.34', extraMarginAmount: '0' });
  answers({ estimate_investment: '33.333' });
  await act(() => firstValueFrom(sheet.submit()));
  const wish = { type: 'adjust_params', quote_investment: '33.34', top: '120', bottom: '80', row: '9' };
  expect(asked.mock.lastCall).toEqual([expect.objectContaining(wish)]);
  expect(sent.mock.calls).toEqual([[expect.objectContaining(wish)]]);
});

test('nobody is asked about a range that can’t be', () => {
  // Too many lines, a lower price of 0 and a lower price above the upper one of 120 each stop the
  // form before it asks. Equal prices pass, as the single call below shows.
  for (const change of [{ row: '501' }, { row: '1000000000' }, { bottom: '0' }, { bottom: '121' }]) adjust(change);
  expect(asked).not.toHaveBeenCalled();
  adjust({ bottom: '120' });
  expect(asked).toHaveBeenCalledTimes(1);
});
