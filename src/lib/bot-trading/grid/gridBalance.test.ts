/*
 * Checks the first type of grid from typed input to the service's answer. Local checks refuse bad
 * input, an answer about needs becomes a verdict or texts for the user, and the amount of one
 * order is asked from a stubbed service. The expected texts rely on needs being rounded up and on
 * the order in which the checks run.
 */
import { firstValueFrom, of } from 'rxjs';
import type { GridBalanceAnswer } from '../../trade/api/gridChecks';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { BTC_USDT, installTrader } from '../../trade/api/testing';
import { $st } from '../testing';
import { checkBalanceEnoughRequest, processCheckGridBalanceResult, requireGridPerVolume } from './gridBalance';
import { requiredTexts } from './gridBalanceHooks';

beforeEach(() => installTrader());

/**
 * A good grid at the edge: 99 is the highest count, so 100 is refused. The base balance is empty
 * because one of the two is enough, and a case that sets the other to 0 leaves none.
 */
const GRID = {
  top: '200',
  bottom: '100',
  count: '99',
  perVolume: '0.1',
  baseAvailable: '',
  quoteAvailable: '50',
};

// Equal values are refused too: a stop at the bottom of 100, or at the current price of 90. The
// order amount is the exception, as only one below the least is too low, such as 0.1 against 0.11.
test.each([
  [{}, undefined],
  [{ top: '' }, 'trade_please_input_price_range'],
  [{ count: '' }, 'trade_error_input_grid_count'],
  [{ count: '100' }, 'trade_error_grid_count_range_error'],
  [{ perVolume: '0' }, 'trade_error_input_grid_per_volume'],
  [{ quoteAvailable: '0' }, 'trade_error_balance_below_least'],
  [{ bottom: '200' }, 'grid_param_wrong'],
  [{ stopPrice: '100' }, 'grid_param_wrong'],
  [{ stopPrice: '90', currentPrice: '90' }, 'grid_stop_high_ticker'],
  [{ stopPrice: '90' }, undefined],
  [{ minAmount: '0.11', coin: 'BTC' }, 'trade_error_low_amount 0.11 BTC'],
])('a first grid with %j is refused with %s', (change, text) => {
  expect(checkBalanceEnoughRequest({ ...GRID, ...change }, $st)).toBe(text);
});

const needs = (change: Partial<GridBalanceAnswer> = {}): GridBalanceAnswer => ({
  enough: true,
  errMsg: '',
  needBase: '0.50001',
  needQuote: '100.001',
  realNeedBase: '0.6',
  realNeedQuote: '120',
  ...change,
});

test.each([
  ['both', needs(), '0.5001', '100.01', '200', { canCreate: true }],
  [
    'too little of each',
    needs(),
    '0.4',
    '1',
    '200',
    { canCreate: true, balanceMsg: 'trade_grid_balance_order_buy 0.1001 BTC' },
  ],
  [
    'too little to pay with',
    needs(),
    '1',
    '90',
    '300',
    { canCreate: true, balanceMsg: 'trade_grid_balance_order_sell 0.0334 BTC' },
  ],
  ['no known price', needs(), '1', '90', '', { canCreate: true, balanceMsg: 'trade_grid_balance_order_sell -- BTC' }],
  [
    'a refusal',
    needs({ enough: false, errMsg: 'error_balance_not_enough_base' }),
    '1',
    '1',
    '1',
    { canCreate: false, error: 'grid_err_error_balance_not_enough_base BTC USDT' },
  ],
  ['no reason', needs({ enough: false }), '1', '1', '1', { canCreate: false, error: 'trade_grid_error_unknown' }],
])('with %s', (_name, answer, baseAvailable, quoteAvailable, latestPrice, verdict) => {
  const funds = { symbol: BTC_USDT, baseAvailable, quoteAvailable, latestPrice };
  expect(processCheckGridBalanceResult(answer, funds, $st)).toEqual(verdict);
});

test('a check that reached nobody tells no needs, not needs of 0', () => {
  const nothing = { needBase: 0, needQuote: 0, realNeedBase: 0, realNeedQuote: 0 };
  const none = { needBase: 'None', needQuote: 'None', realNeedBase: 'None', realNeedQuote: 'None' };
  const texts = (change: Partial<GridBalanceAnswer>) => requiredTexts(needs(change), '200', BTC_USDT, $st);
  expect(texts({ enough: false, errMsg: 'timeout', ...nothing })).toEqual({
    total: '',
    required: '--',
    detail: '--',
    error: 'timeout',
  });
  expect(texts({ enough: false, errMsg: 'error_exchange_busy', ...none }).error).toMatch(
    'trade_error_grid_exchange_busy',
  );
  // The total matches the real needs, 0.6 × 200 + 120 = 240, while the detail shows the plain
  // needs, rounded up.
  expect(texts({})).toMatchObject({ required: '= 240.00 USDT', detail: '(0.5001BTC+100.01USDT)', error: '' });
});

test('the amount of one order: no more than 95 % of the balance, and never a refusal as an amount', async () => {
  // The answers are used up in order: 0.5 for the first request that goes out, then -1. The share
  // of 0.951 must be refused before any request, or it would take the first answer.
  const requireGridPervolume = jest.fn().mockReturnValueOnce(of('0.5')).mockReturnValueOnce(of(-1));
  const market = { symbol: BTC_USDT, market: 'zorvik.v2', tradeAPI: { requireGridPervolume } as unknown as TradeAPI };
  const ask = (share: string) => firstValueFrom(requireGridPerVolume({ ...GRID, share }, market, $st));
  await expect(ask('0.951')).rejects.toBe('trade_grid_ai_percent_95');
  expect(requireGridPervolume).not.toHaveBeenCalled();
  expect(await ask('0.95')).toBe('0.5');
  // The form holds texts, but the service must get numbers for the range and the count.
  const prices = { top: expect.any(Number), bottom: expect.any(Number), row_cnt: expect.any(Number) };
  expect(requireGridPervolume).toHaveBeenCalledWith(expect.objectContaining(prices));
  await expect(ask('0.95')).rejects.toBe('trade_grid_error_unknown');
});
