/*
 * Creates grids paid by a trial fund against faked server answers and looks at what reaches the
 * mocked create call. One case checks the scaled range and the marks of the fund, the other that
 * too small a fund is refused before anything is sent.
 */
import { of } from 'rxjs';
import { queryGridMoonStrategy } from '@/lib/bot-trading/grid/strategies';
import { $st, GRID_FORM } from '@/lib/bot-trading/testing';
import { installTestDependency } from '@/lib/common/testing';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';
import { createTrialFundMBTCGridOrder } from './createTrialFundGrid';

jest.mock('@/lib/bot-trading/grid/strategies', () => ({ queryGridMoonStrategy: jest.fn() }));
jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));

const create = jest.fn();

beforeEach(() => {
  // The reset drops the recorded calls and the return value, so the answer is set again for each
  // test.
  create.mockReset().mockReturnValue(of({ status: 0 }));
  installTestDependency();
  const strategy = { bottom: '20000', top: '200000', count: '100' };
  jest.mocked(queryGridMoonStrategy).mockReturnValue(of(strategy));
});

const start = (invest: string) =>
  createTrialFundMBTCGridOrder({
    trialFundId: 'fund',
    symbol: { ...GRID_FORM.symbol, base: 'MBTC', baseDisplay: 'mBTC' },
    currentPrice: '64',
    invest,
    $st,
    tradeAPI: {
      ...publicTradeAPI,
      queryZorvikFeeRate: () => of({ makerFeeRate: '0.0005', takerFeeRate: '0.0005' }),
      checkGridOrderCanCreate: () => of({ result: true, min_quote_investment: '100' }),
      createOrderObservable: create,
    } as unknown as typeof publicTradeAPI,
  });

it('is paid by the fund, in thousandths of a bitcoin', async () => {
  await start('200');
  // The strategy's 200000 and 20000, divided by 1000, give this range.
  const bot = { top: '200', bottom: '20', quote_total_investment: '200', trial_fund_id: 'fund' };
  expect(create.mock.calls).toMatchObject([
    [{ bot: { ...bot, is_trial_fund: true }, orderType: 'grid_v3', copyType: 'moon_bot' }],
  ]);
});

it('creates nothing when the fund is too small', async () => {
  // The faked least investment is 100, but the refusal names 105, so 104 fails although it is
  // above the server's figure.
  await expect(start('104')).rejects.toBe('trade_error_low_cost 105 USDT');
  expect(create).not.toHaveBeenCalled();
});
