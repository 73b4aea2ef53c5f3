/*
 * Checks that suggested futures grids reach a component through their hooks, and that a direction
 * becomes a text. The fake server has to be up before a hook is rendered, and the answer is then
 * waited for, since it comes after the first render.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { TestServer } from '../../common/testing';
import { installTrader } from '../../trade/api/testing';
import { localizeGridFuturesTrend, useGridV4FuturesAI, useGridV4FuturesRecommendAI } from './aiStrategies';

beforeEach(() => installTrader());

const answering = (data: unknown) => new TestServer(() => ({ body: { code: 0, data } }));

it.each([
  ['the best of a pair', [{ leverage: 3 }, { leverage: 5 }], { leverage: 3 }],
  ['none where there is none', [], undefined],
])('proposes %s', async (_what, strategies, best) => {
  answering(strategies);
  const { result } = renderHook(() => useGridV4FuturesAI('BTC', 'USDT', 'long'));
  expect(result.current.isLoading).toBe(true);
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  // The hook takes the first element of the answer, so an empty list gives undefined data without
  // being a failure.
  expect([result.current.data, result.current.failure]).toEqual([best, undefined]);
});

test('proposes grids for an investment once there is one', async () => {
  const server = answering([{ leverage: 3 }]);
  const { result, rerender } = renderHook(useGridV4FuturesRecommendAI, {
    initialProps: { limit: 2 } as { quote_investment?: number; limit: number },
  });
  // Without a sum the hook answers itself with an empty list, so data is there at once and nothing
  // is sent.
  expect([result.current.data, server.requests.length]).toEqual([[], 0]);
  rerender({ quote_investment: 1000, limit: 2 });
  await waitFor(() => expect(result.current.data).toHaveLength(1));
  expect(server.urlOf()).toMatch(/quote_investment=1000&limit=2/);
});

it.each([
  ['short', 'trade_trend_short'],
  ['no_trend', 'trade_trend_null'],
  ['sideways', '--'],
  [undefined, '--'],
])('the direction %p is called %s', (trend, text) => {
  // The lookup returns its key, so a known direction shows its key, while `sideways` gets "--"
  // without a lookup.
  expect(localizeGridFuturesTrend(trend, (key) => key)).toBe(text);
});
