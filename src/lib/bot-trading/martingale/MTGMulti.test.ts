/*
 * Runs the form of a martingale bot with several coins from typed fields to the finished request,
 * against a service faked in memory. The fake answers synchronously, so results can be read right
 * after rendering. One shared form passes every check, and tests change only the fields they are
 * about. The last tests cover the advice hook, both when it gets answers and when the service
 * keeps failing.
 */
import { act, renderHook } from '@testing-library/react-native';
import { defer, of, throwError } from 'rxjs';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { BTC_USDT } from '../../trade/api/testing';
import { $st, outcome } from '../testing';
import { MTGMultiAppProcessor, type MTGMultiForm, MTGMultiRequestProcessor } from './MTGMultiAppProcessor';
import { median, useMTGMultiAIInfo } from './multiAdvice';

const symbols = ['BTC', 'ETH', 'SOL'].map((base) => ({ ...BTC_USDT, base, symbol: `${base}/USDT` }));
/**
 * Collects the questions put to the fake service and is never emptied. The first test expects
 * exactly one entry, so it has to run before other tests render the form.
 */
const asked: object[] = [];
const advice = (step: string) => [
  {
    type: 'bold',
    name: 'Bold',
    price_scale_type: 'percentage',
    price_scale_param: step,
    take_profit_ratio: '0.01',
    safety_orders: 5,
    volume_scale: '1.5',
  },
];
const tradeApi = {
  queryMTGMultiMinInvest: (query: object) => {
    asked.push(query);
    return of('300');
  },
  // The steps grow unevenly, 0.01, 0.02 and 0.05, so that the median (0.02) differs from the mean
  // (about 0.027).
  requestMTGMultiAIStrategyWithSymbols: (pairs: { base: string }[]) =>
    of(pairs.map((pair, index) => ({ ...pair, quote: 'USDT', strategies: advice(String(0.01 + 0.01 * index ** 2)) }))),
} as unknown as TradeAPI;

/**
 * 900 lies between the smallest investment of 300 and the balance of 1000, and all three coins may
 * be active, so the unchanged form is accepted.
 */
const FORM: MTGMultiForm = {
  tradeApi,
  MTGMultiCoins: { symbols },
  max_active_coins: '3',
  max_active_safety_orders: '2',
  precision: 2,
  priceScaleType: 'percentage',
  priceScaleParams: '2',
  takeProfitRatio: '1',
  safetyOrders: '5',
  volume_scale: '1.5',
  amount: { moved: 'text', text: '900', slider: 0 },
  balance: '1000',
  signal: { type: 'immediately', param: '', name: '' },
};

const request = (change: Partial<MTGMultiForm>) => {
  const { result } = renderHook(() => MTGMultiAppProcessor({ ...FORM, ...change }));
  return outcome(() => MTGMultiRequestProcessor(result.current, $st));
};

test('each coin of a bot gets the same parameters, and the service says what they need together', () => {
  expect(request({})).toMatchObject({
    is_multi: true,
    max_active_coins: '3',
    portfolio: symbols.map(({ base }) => ({ base, price_scale_param: '0.02', max_active_safety_orders: 2 })),
  });
  // The question carries the step as typed, "2", while the request above carries the fraction
  // "0.02".
  expect(asked).toEqual([expect.objectContaining({ base_list: ['BTC', 'ETH', 'SOL'], price_scale_param: '2' })]);
});

// Each row breaks one rule only. The first names 330, not 300, because the text shows the smallest
// investment with a tenth added.
test.each<[Partial<MTGMultiForm>, string]>([
  [{ amount: { ...FORM.amount, text: '299' } }, 'trade_error_low_cost 330 USDT'],
  [{ amount: { ...FORM.amount, text: '1001' } }, 'trade_error_balance_not_enough'],
  [{ max_active_coins: '2' }, 'martingale_max_active_coins_error'],
  [{ max_active_safety_orders: '6' }, 'martingale_max_active_safet_order_error'],
])('a bot with %j is refused: %s', (change, text) => {
  expect(request(change)).toBe(text);
});

test('an indicator decides about each coin', () => {
  const signal = { type: 'rsi_14', param: '{}', name: 'RSI' };
  // Two active coins of three are refused for an "immediately" signal, but pass here.
  expect(request({ max_active_coins: '2', signal })).toHaveProperty('portfolio');
});

test('advice for several coins is the middle of what suits each', () => {
  // An even count gives the mean of the middle two: 1, 2, 3, 10 gives 2.5. Sorting as text would
  // put 10 next to 1 and give another result.
  expect([median([10, '2', 1, 3]), median(['0.3', 0.1, '0.2'])]).toEqual(['2.5', '0.2']);
  const { result } = renderHook(() => useMTGMultiAIInfo(tradeApi, symbols));
  expect(result.current).toMatchObject([[{ name: 'Bold', price_scale: '0.02', safety_orders: '5' }], false, '']);
});

test('a service that stays silent is asked a few times, then the form can tell why there is no advice', () => {
  // Must come before the hook is rendered, so that the waits between tries run on the fake clock.
  jest.useFakeTimers();
  const ask = jest.fn(() => throwError(() => new Error('gone')));
  const failing = { requestMTGMultiAIStrategyWithSymbols: () => defer(ask) } as unknown as TradeAPI;
  const { result } = renderHook(() => useMTGMultiAIInfo(failing, symbols));
  expect(result.current).toEqual([[], true, '']);
  act(() => jest.advanceTimersByTime(60_000));
  expect(result.current).toEqual([[], false, 'gone']);
  // The first try and three more; `defer` runs `ask` anew for each subscription.
  expect(ask).toHaveBeenCalledTimes(4);
  jest.useRealTimers();
});
