import { act, renderHook } from '@testing-library/react-native';
import { NEVER, type Observable, of, Subject, throwError } from 'rxjs';
import { ErrorGenerate } from '../../common/failure';
import type { GridCheckAnswer, GridCheckParams } from '../../trade/api/gridChecks';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { installTrader } from '../../trade/api/testing';
import { $st, GRID_FORM, outcome } from '../testing';
import { GridClassicProcessor, type GridForm } from './GridClassicProcessor';

/** Services behind a form. The test decides when they answer. */
function services(overrides: Partial<TradeAPI> = {}) {
  // Each question keeps its own subject, so a test can answer them late or out of order; the index
  // is the order of asking.
  const checks: { grid: GridCheckParams; answer: Subject<GridCheckAnswer> }[] = [];
  const tradeAPI = {
    queryZorvikFeeRate: () => of({ makerFeeRate: '0.001', takerFeeRate: '0.002' }),
    checkGridOrderCanCreate: (grid: GridCheckParams) => {
      checks.push({ grid, answer: new Subject() });
      return checks[checks.length - 1]?.answer as Observable<GridCheckAnswer>;
    },
    // Limits of an order stay unknown unless a test overrides this, which leaves `required`
    // undefined.
    queryTradeLimit: () => NEVER,
    ...overrides,
  } as unknown as TradeAPI;
  // Answering inside `act` lets the hook's state settle before the next expectation reads it.
  const answer = (index: number, least: string) =>
    act(async () => checks[index]?.answer.next({ result: true, min_quote_investment: least }));
  return { tradeAPI, checks, answer };
}

const open = (tradeAPI: TradeAPI, initialProps = GRID_FORM) =>
  renderHook((form: GridForm) => GridClassicProcessor.useUserParams(form, { market: 'zorvik.v2', tradeAPI }), {
    initialProps,
  });

beforeAll(() => installTrader());
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a form shows what follows from its fields, and the least investment once the exchange has told it', async () => {
  const { tradeAPI, checks, answer } = services();
  const { result } = open(tradeAPI);
  // The slider stands at 1000 / 5000 = 0.2. Without a least investment yet, the state stays
  // normal.
  expect(result.current).toMatchObject({
    fee: '0.001',
    feeError: '',
    realMaxGrids: 251,
    invest: '1000',
    investPercent: 0.2,
    totalAvailable: '5000',
    minInvest: '',
    investState: { state: 'normal' },
    emptyErrors: [],
  });
  expect(checks[0]?.grid).toMatchObject({ top: '200', bottom: '100', row: '3', open_price: '150', fee_rate: '0.001' });
  // 1000.001 × 1.05 = 1050.00105, which becomes 1050.01 and lies above the 1000 invested.
  await answer(0, '1000.001');
  // The service's smallest investment with 5 % more, rounded up.
  expect(result.current).toMatchObject({ minInvest: '1050.01', investState: { state: 'small', min: '1050.01' } });
});

test('the exchange is asked when the grid changes, not when its price does; a late answer is dropped', async () => {
  const { tradeAPI, checks, answer } = services();
  const { result, rerender } = open(tradeAPI);
  rerender({ ...GRID_FORM, currentPrice: '151' });
  // With the slider at its end the investment is the whole balance of 5000, still without a second
  // question.
  rerender({ ...GRID_FORM, currentPrice: '152', amount: { moved: 'slider', text: '', slider: 1 } });
  expect([checks.length, result.current.invest]).toEqual([1, '5000']);
  rerender({ ...GRID_FORM, count: '4' });
  expect(checks).toHaveLength(2);
  // This answers the question for the old count. If it weren't dropped, 1.05 would show up as the
  // minimum of the new grid.
  await answer(0, '1');
  expect(result.current.minInvest).toBe('');
  await answer(1, '2');
  expect(result.current.minInvest).toBe('2.1');
  // An emptied count must also clear the minimum that has already arrived, as it belonged to
  // another grid.
  rerender({ ...GRID_FORM, count: '' });
  expect(result.current).toMatchObject({ minInvest: '', profitPerGrid: undefined, emptyErrors: ['gird_row_count'] });
});

test('a form that opens before the first price asks as soon as there is one', () => {
  const { tradeAPI, checks } = services();
  const { rerender } = open(tradeAPI, { ...GRID_FORM, currentPrice: '' });
  expect(checks).toHaveLength(0);
  rerender(GRID_FORM);
  expect(checks[0]?.grid.open_price).toBe('150');
});

test('a count beyond the limit has no figures, costs nothing and is refused', () => {
  const { tradeAPI, checks } = services();
  const { result, rerender } = open(tradeAPI);
  const start = performance.now();
  // 501 is the first count past the limit of 500. `allowedCount` blanks such counts before any
  // prices are worked out, so even a billion builds no ladder.
  for (const count of ['501', '1001', '1000000000']) {
    rerender({ ...GRID_FORM, count });
    expect(result.current.profitPerGrid).toBeUndefined();
    const refusal = outcome(() => GridClassicProcessor.getCreateOrderRequest(result.current, $st));
    expect(refusal).toBe('grid_count_range_wrong 2 500');
  }
  // The single question comes from the form as it was opened.
  expect(checks).toHaveLength(1);
  expect(performance.now() - start).toBeLessThan(1000);
});

test('a fee rate that could not be read is asked for again until it is there', async () => {
  let isOnline = false;
  const failure = ErrorGenerate.generateError('ERR_NETWORK', 'No connection');
  // The flag is read at each call, so a retry has to call the function again; subscribing anew to
  // the failed observable would only fail again.
  const queryZorvikFeeRate = () =>
    isOnline ? of({ makerFeeRate: '0.001', takerFeeRate: '0.002' }) : throwError(() => failure);
  const { tradeAPI } = services({ queryZorvikFeeRate });
  const { result } = open(tradeAPI);
  // An empty fee keeps the profit undefined rather than computing it as if orders were free.
  expect(result.current).toMatchObject({ fee: '', feeError: 'not back', profitPerGrid: undefined });
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(result.current.feeError).toBe('No connection');
  isOnline = true;
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(result.current).toMatchObject({ fee: '0.001', feeError: '' });
});

test('a grid that takes both coins counts in the base coin, and knows its needs with the bounds of its orders', async () => {
  const limits = new Subject<{ amount: { min: string; max: null }; cost: { min: string; max: null } }>();
  const asked: unknown[] = [];
  const { tradeAPI, checks } = services({
    queryTradeLimit: (lowest, highest) => {
      asked.push([lowest, highest]);
      return limits;
    },
  });
  const { result, rerender } = open(tradeAPI);
  const both: GridForm = {
    ...GRID_FORM,
    useAllCoins: true,
    triggerPrice: '250',
    amount: { ...GRID_FORM.amount, text: '1.5' },
  };
  rerender(both);
  // The amount is now that of one order in the base coin: 1.5 of the 2 available gives 0.75.
  expect(result.current).toMatchObject({ totalAvailable: '2', investPercent: 0.75, minInvest: '', earnPrecision: 4 });
  expect(result.current.required).toBeUndefined();
  // The one check dates from before the switch, since the least investment isn't asked for while
  // the grid takes both coins.
  expect([asked, checks.length]).toEqual([[['50', '500']], 1]);
  // Quote coin: 1.5 × (100 + 150) = 375, plus 2 × 5 makes 385. Base coin: nothing to sell, so just
  // 2 × 0.5 = 1.
  await act(async () => limits.next({ amount: { min: '0.5', max: null }, cost: { min: '5', max: null } }));
  // From 250 on there are only buys, at 100 and 150: 375 USDT, and twice the smallest order.
  expect(result.current).toMatchObject({ minInvest: '0.5', required: { needBase: '1', needQuote: '385' } });
});
