/*
 * Takes the form of an infinity grid through its local checks, its balance figures, its questions
 * to the service and its final request. The cases share one valid form and override single fields
 * of it, so a changed result comes from those fields. Where the service is involved, a fake trade
 * API answers synchronously and records each balance request, which lets the tests count the
 * questions and read what was asked.
 */
import { act, renderHook } from '@testing-library/react-native';
import { of } from 'rxjs';
import type { IGBalanceAnswer, IGBalanceRequest } from '../../trade/api/gridChecks';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { BTC_USDT, installTrader } from '../../trade/api/testing';
import { $st } from '../testing';
import { GridInfinityProcessor, type InfinityForm, infinityUserParams } from './GridInfinityProcessor';
import { checkBalanceEnough, translateIGErr } from './infinityQueries';

beforeEach(() => installTrader());

/**
 * At 200, 1 BTC and 800.009 USDT make 1000.009, which the figures cut to 1000. The invested 500
 * lies between that and the usual least of 50.
 */
const FORM: InfinityForm = {
  symbol: BTC_USDT,
  low: '100',
  rate: '0.01',
  amount: { moved: 'text', text: '500', slider: 0 },
  investCoinType: 'both',
  currentPrice: '200',
  baseAvailable: '1',
  quoteAvailable: '800.009',
};

const KNOWN = { fee: '0.001', error: '' };
/**
 * The form passes through `infinityUserParams` first, so the check works on derived figures such
 * as the total and the investment state, as it does in use.
 */
const check = (change: Partial<InfinityForm>, fee = KNOWN, least = '50') =>
  GridInfinityProcessor.checkLocalError(infinityUserParams({ ...FORM, ...change }, fee, least), $st);
const amount = (text: string) => ({ amount: { ...FORM.amount, text } });

test.each([
  [{}, ''],
  [{ low: '' }, 'trade_params_not_fill_enough'],
  [amount('49.99'), 'trade_error_low_amount 50 USDT'],
  [amount('1000.01'), 'trade_error_balance_not_enough'],
  [{ baseAvailable: '0', quoteAvailable: '49' }, 'trade_error_balance_below_least'],
  [{ ...amount('1000'), baseAvailable: undefined }, ''],
  [{ condition: '150', currentPrice: '' }, 'trade_query_ticker_error'],
  [{ currentPrice: '' }, 'trade_query_ticker_error'],
  [{ takeProfitPrice: '200' }, 'grid_bullish_take_profit_error_current_price'],
  [{ takeProfitPrice: '200', condition: '150' }, ''],
  [{ stopLostPrice: '100' }, 'ig_stop_loss_above_lower_price'],
  [{ stopLostPrice: '99', condition: '98' }, 'grid_bullish_stop_loss_error_current_price'],
  [{ rate: '0.0019' }, 'ig_trading_rate_range_error 0.20%'],
  [{ rate: '0.002' }, ''],
  [{ rate: '0.11' }, 'ig_trading_rate_range_error 0.20%'],
])('an infinity grid with %j: "%s"', (change, text) => {
  expect(check(change)).toBe(text);
});

test('no grid goes out before its fees are known', () => {
  expect(check({}, { fee: '', error: 'not back' })).toBe('trade_error_query_fee not back');
});

// Without a price the base coin can't be valued, so the total and both texts stay empty.
test.each([
  [{}, '1000', '= 1000.00 USDT', '(1.0000BTC+800.00USDT)'],
  [{ investCoinType: 'quote' }, '800', '= 800.00 USDT', ''],
  [{ currentPrice: '' }, '', '', ''],
] as const)('with %j there are %s', (change, total, display, detail) => {
  const params = infinityUserParams({ ...FORM, ...change }, KNOWN, '');
  expect([params.totalAvailable, params.balanceDisplay, params.balanceDescDisplay]).toEqual([total, display, detail]);
});

const ANSWER: IGBalanceAnswer = {
  code: 'SUCCESS',
  invest: '500',
  invest_allocate: '499.5',
  invest_min: '61.001',
  base_allocate: '1',
  quote_allocate: '99.999',
  price: '200',
  ask1: '200',
  bid1: '200',
};

function services(answers: IGBalanceAnswer[]) {
  const asked: IGBalanceRequest[] = [];
  const tradeAPI = {
    queryZorvikFeeRate: () => of({ makerFeeRate: '0.001', takerFeeRate: '0.002' }),
    checkIGBalanceEnough: (request: IGBalanceRequest) => {
      asked.push(request);
      // Queued answers go out first; once they are used up, each request gets `ANSWER`.
      return of(answers.shift() ?? ANSWER);
    },
  } as unknown as TradeAPI;
  return { services: { market: 'zorvik.v2', tradeAPI }, asked };
}

test('the least investment is asked for again when nobody answered, and not with the price', async () => {
  jest.useFakeTimers();
  // Leaving out `invest_min` makes this an answer without a least investment, which is what leads
  // to the second question.
  const { invest_min: _, ...lost } = { ...ANSWER, code: 'ERR_NETWORK' };
  const { services: given, asked } = services([lost]);
  const { result, rerender } = renderHook((form: InfinityForm) => GridInfinityProcessor.useUserParams(form, given), {
    initialProps: FORM,
  });
  expect(result.current.minInvest).toBe('');
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(result.current).toMatchObject({ minInvest: '61.01', investState: { state: 'normal' } });
  // The price isn't part of the question, so this asks nothing. The next two rates lie outside
  // 0.001 to 0.1, which empties the question and with it `minInvest`; the count stays at 2.
  rerender({ ...FORM, currentPrice: '201' });
  rerender({ ...FORM, rate: '0.0009' });
  rerender({ ...FORM, rate: '0.11' });
  expect([asked.length, result.current.minInvest]).toEqual([2, '']);
  jest.useRealTimers();
});

test('each coin is offered only where it may pay', () => {
  const { services: given, asked } = services([]);
  for (const investCoinType of ['both', 'base', 'quote'] as const) {
    checkBalanceEnough({ ...FORM, invest: '5', investCoinType }, given).subscribe();
  }
  expect(asked.map(({ base_amount, quote_amount }) => [base_amount, quote_amount])).toEqual([
    ['1', '800.009'],
    ['1', '0'],
    ['0', '800.009'],
  ]);
});

// A least amount is rounded up, 61.001 to 61.01, so that paying the shown figure suffices.
// Available funds are rounded down: 1 BTC at 200 and 99.999 USDT are 299.999, shown as 299.99.
test.each([
  ['INSUFFICIENT_INVEST', {}, 'IG_INSUFFICIENT_INVEST_ERROR 61.01 USDT'],
  ['INSUFFICIENT_INVEST', { invest_min: undefined }, 'IG_INSUFFICIENT_INVEST_ERROR unknown'],
  ['INSUFFICIENT_FUNDS', {}, 'IG_INSUFFICIENT_FUNDS_ERROR 299.99 USDT'],
  ['OUT_OF_BOUNDS', {}, 'ig_trading_out_of_bounds_error'],
  ['ERR_NETWORK', {}, 'trade_grid_error_unknown (ERR_NETWORK)'],
])('the answer %s with %j reads "%s"', (code, change, text) => {
  expect(translateIGErr({ ...ANSWER, ...change, code }, BTC_USDT, $st)).toBe(text);
});

// `invest_allocate` can come only from the answer, since the form has no such figure. The
// condition of 250 lies above the price of 200, hence direction 1.
test('the request has what the service shared out', () => {
  const params = infinityUserParams({ ...FORM, condition: '250' }, KNOWN, '');
  expect(GridInfinityProcessor.getCreateOrderRequest(params, ANSWER)).toEqual({
    type: 'ig',
    base: 'BTC',
    quote: 'USDT',
    invest: '500',
    invest_allocate: '499.5',
    bottom: '100',
    rate: '0.01',
    invest_coin: 'both',
    profit_stop: '',
    loss_stop: '',
    condition: '250',
    condition_direction: '1',
  });
});
