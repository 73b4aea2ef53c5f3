import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { Subject } from 'rxjs';
import { liveOpenOrders } from '@/lib/trade/api/liveOrders';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { usePageFocused } from '../PageFocusManager';
import { useOpenOrders } from './liveOrderHooks';

jest.mock('@/lib/trade/api/liveOrders', () => ({ liveOpenOrders: jest.fn() }));
jest.mock('../PageFocusManager', () => ({ usePageFocused: jest.fn() }));

const store = legacy_createStore((state = { accountInfo: { userId: 'ann' } }, { type }) =>
  type.startsWith('user ') ? { accountInfo: { userId: type.slice(5) || undefined } } : state,
);
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

test('open orders are those of this user and pair, and stay known while the screen is out of sight', () => {
  const orders = new Subject<readonly SpotOrder[]>();
  jest.mocked(liveOpenOrders).mockReturnValue(orders);
  const setFocused = (isFocused: boolean) => jest.mocked(usePageFocused).mockReturnValue(isFocused);
  const tell = (...ids: string[]) => act(() => orders.next(ids.map((id) => ({ id }) as SpotOrder)));
  setFocused(true);
  const { result, rerender } = renderHook(({ base }: { base: string }) => useOpenOrders({ base, quote: 'USD' }), {
    initialProps: { base: 'BTC' },
    wrapper,
  });
  const known = () => result.current?.map(({ id }) => id);

  expect(known()).toBeUndefined();
  tell('1', '2');
  rerender({ base: 'BTC' });
  expect(known()).toEqual(['1', '2']);
  expect(liveOpenOrders).toHaveBeenCalledTimes(1);

  setFocused(false);
  rerender({ base: 'BTC' });
  expect(orders.observed).toBe(false);
  expect(known()).toEqual(['1', '2']);

  setFocused(true);
  rerender({ base: 'ETH' });
  expect(known()).toBeUndefined();
  tell('3');
  act(() => void store.dispatch({ type: 'user ben' }));
  expect(known()).toBeUndefined();
  act(() => void store.dispatch({ type: 'user ' }));
  expect(orders.observed).toBe(false);
});
