/*
 * Follows `useOpenOrders` through one long life of a screen: first answers, loss of focus, another
 * pair, another user and sign-out. The mocked `liveOpenOrders` hands out a fresh subject for each
 * call, and the test plays the server by sending into the newest one. The steps build on each
 * other, so their order matters.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { Subject } from 'rxjs';
import { ErrorGenerate } from '@/lib/common/failure';
import type { Live } from '@/lib/common/follow';
import { liveOpenOrders } from '@/lib/trade/api/liveOrders';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { usePageFocused } from '../PageFocusManager';
import { useOpenOrders } from './liveOrderHooks';

jest.mock('@/lib/trade/api/liveOrders', () => ({ liveOpenOrders: jest.fn() }));
jest.mock('../PageFocusManager', () => ({ usePageFocused: jest.fn() }));

/**
 * "user ben" signs ben in, while "user " leaves an empty id that becomes undefined, which signs
 * the user out. Other actions, such as the one Redux sends at the start, keep ann.
 */
const store = legacy_createStore((state = { accountInfo: { userId: 'ann' } }, { type }) =>
  type.startsWith('user ') ? { accountInfo: { userId: type.slice(5) || undefined } } : state,
);
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

test('open orders are those of this user and pair, and stay known while the screen is out of sight', () => {
  const views: Subject<Live<readonly SpotOrder[]>>[] = [];
  // `asked` is declared further down, which works because this function first runs when the hook
  // is rendered. It counts the reloads that reach the stream.
  jest.mocked(liveOpenOrders).mockImplementation((_socket, _pair, reloads) => {
    reloads?.subscribe(asked);
    const view = new Subject<Live<readonly SpotOrder[]>>();
    views.push(view);
    return view;
  });
  const asked = jest.fn();
  const setFocused = (isFocused: boolean) => jest.mocked(usePageFocused).mockReturnValue(isFocused);
  const tell = (now: Partial<Live<readonly SpotOrder[]>>) =>
    act(() => views.at(-1)?.next({ isReloading: false, ...now }));
  const listed = (...ids: string[]) => ({ data: ids.map((id) => ({ id }) as SpotOrder) });
  const failure = ErrorGenerate.generateError(502, 'down');
  setFocused(true);
  const { result, rerender } = renderHook(({ base }: { base: string }) => useOpenOrders({ base, quote: 'USD' }), {
    initialProps: { base: 'BTC' },
    wrapper,
  });
  const known = () => result.current.data?.map(({ id }) => id);

  expect(result.current).toMatchObject({ isReloading: false });
  tell({ failure });
  expect(result.current).toMatchObject({ failure: { code: 502 } });
  result.current.reload();
  expect(asked).toHaveBeenCalledTimes(1);
  tell(listed('1', '2'));
  rerender({ base: 'BTC' });
  expect(known()).toEqual(['1', '2']);
  // The hook builds a new query object on each render, so a single call shows that an equal query
  // doesn't start the stream again.
  expect(liveOpenOrders).toHaveBeenCalledTimes(1);

  setFocused(false);
  rerender({ base: 'BTC' });
  expect(views[0]?.observed).toBe(false);
  setFocused(true);
  rerender({ base: 'BTC' });
  // The stream that starts after the return fails at once, yet the orders from before must stay
  // listed.
  tell({ failure });
  expect(known()).toEqual(['1', '2']);

  rerender({ base: 'ETH' });
  // Orders of BTC must not show under ETH. `toEqual` passes over undefined fields, so `data` and
  // `failure` may be present but empty.
  expect(result.current).toEqual({ isReloading: false, reload: expect.any(Function) });
  tell(listed('3'));
  act(() => void store.dispatch({ type: 'user ben' }));
  expect(known()).toBeUndefined();
  act(() => void store.dispatch({ type: 'user ' }));
  // After the sign-out no stream may still be followed, including those of earlier pairs and
  // users.
  expect(views.some(({ observed }) => observed)).toBe(false);
});
