/*
 * Runs the hook against a test server that first answers and then returns status 503. The second
 * mount must show the lists of the first one, although the requests now fail. Both mounts also
 * have to end with the loading flag off.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { installTestDependency, TestServer } from '@/lib/common/testing';
import { useCopyTradeStrategyData } from './useCopyTradeStrategyData';

const pairs = { stable: 'USDC', mainstream: 'BTC', batch: 'DOGE' };

it('shows three lists with the user’s own pairs marked, and those of the last time when a service is down', async () => {
  installTestDependency();
  let isDown = false;
  new TestServer(({ url }) => {
    // The key that occurs in the address picks the coin: an address with `batch` gets DOGE, which
    // the hook returns as `risk`.
    const [, base] = Object.entries(pairs).find(([name]) => url?.includes(name)) ?? [];
    return isDown ? { status: 503 } : { body: { code: 0, data: [{ base, quote: 'USDT', picked: 1 }] } };
  });
  const open = () => renderHook(() => useCopyTradeStrategyData('zorvik.v2', [{ base: 'BTC', quote: 'USDT' }]));
  const { result, unmount } = open();
  expect(result.current).toEqual([{ stable: [], mainStream: [], risk: [] }, true]);
  await waitFor(() => expect(result.current[1]).toBe(false));
  const named = (base: string, favorite = false) => [expect.objectContaining({ base, favorite })];
  const lists = { stable: named('USDC'), mainStream: named('BTC', true), risk: named('DOGE') };
  expect(result.current[0]).toEqual(lists);
  unmount();
  isDown = true;
  const again = open();
  await waitFor(() => expect(again.result.current).toEqual([lists, false]));
});
