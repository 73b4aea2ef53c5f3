/*
 * Feeds one pushed list of tickers to two hooks and checks that each picks the entry of its own
 * exchange.
 */
import { act, renderHook } from '@testing-library/react-native';
import { installTestDependency } from '@/lib/common/testing';
import { TestSocket } from '@/lib/common/testSockets';
import { useFullTicker, useFutureTicker } from './tickerHooks';

jest.mock('../PageFocusManager', () => ({ usePageFocused: () => true }));

it('a swap is followed on its own exchange, the whole board on the spot market', async () => {
  installTestDependency();
  TestSocket.install();
  const { result } = renderHook(() => [useFutureTicker('BTC', 'USDT'), useFullTicker()] as const);
  // Before the first push there are no tickers, and the board reports that it is loading.
  expect(result.current).toEqual([undefined, [undefined, true]]);
  const ticker = { n: 'Bitcoin', b: 'BTC', q: 'USDT' };
  await act(async () => {
    TestSocket.latest.accept();
    // Both entries name the same pair, so only the exchange in `e` can tell price 1 from price 2.
    const list = [
      { ...ticker, e: 'zorvik.v2', p: '1' },
      { ...ticker, e: 'zorvik.rozarid.swap', p: '2' },
    ];
    TestSocket.latest.push('tickers.price', list);
  });
  const [swap, [board, isLoading]] = result.current;
  expect([swap?.latest, board?.get('BTC/USDT')?.latest, isLoading]).toEqual([2, 1, false]);
});
