/*
 * Checks the order of the coins in the profit shares, and that the statistics the hook returns
 * belong to the current user id alone.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { TestServer } from '@/lib/common/testing';
import { installTrader } from '@/lib/trade/api/testing';
import { sortedByProfit, useStatisticOverView } from './useStatisticOverView';

test('coins that are not named come last, however much they brought', () => {
  const profit_dist = [
    { coin: 'others', profit_ratio: 0.6 },
    { coin: 'ETH', profit_ratio: 0.1 },
    { coin: 'BTC', profit_ratio: 0.3 },
  ];
  expect(sortedByProfit({ profit_dist }).profit_dist?.map(({ coin }) => coin)).toEqual(['BTC', 'ETH', 'others']);
});

test('a user sees their own bots alone, and nobody sees any after the sign-out', async () => {
  installTrader();
  const server = new TestServer(() => ({ body: { code: 0, data: { bots: { created_bots: 3 } } } }));
  const { result, rerender, unmount } = renderHook(useStatisticOverView, {
    initialProps: { userId: 'ann' } as { userId?: string },
  });
  await waitFor(() => expect(result.current?.bots?.created_bots).toBe(3));
  rerender({});
  // Without a user id there is nothing to subscribe to: the figure goes at once, and the server
  // still has its single request for ann.
  expect([result.current, server.requests.length]).toEqual([undefined, 1]);
  rerender({ userId: 'bob' });
  // Read before bob's answer can arrive.
  expect(result.current).toBeUndefined();
  unmount();
});
