/*
 * Follows one list through its first load, a failed pull and a good one, by rendering
 * `useLiveList` with hand-made states. `reload` is a mock that changes nothing, so each render
 * plays the service's part.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { LiveData } from '@/core/useLive';
import { ErrorGenerate } from '@/lib/common/failure';
import { toast } from '../overlays/toast';
import { RefreshState } from './RefreshFlatList';
import { useLiveList } from './useLiveList';

jest.mock('../overlays/toast', () => ({ toast: jest.fn() }));

it('says how a pull went, keeps what was known over a failure, and is silent about what it reads by itself', () => {
  const reload = jest.fn();
  const live = (now: Partial<LiveData<string[]>>) => ({ isReloading: false, reload, ...now });
  const { result, rerender } = renderHook((now: LiveData<string[]>) => useLiveList(now), { initialProps: live({}) });
  expect(result.current.refreshState).toBe(RefreshState.HeaderRefreshing);
  rerender(live({ data: ['a'] }));
  expect(toast).not.toHaveBeenCalled();

  const pull = (outcome: Partial<LiveData<string[]>>) => {
    act(() => result.current.onHeaderRefresh());
    // `onHeaderRefresh` has marked the pull, and the hook holds its notice back while
    // `isReloading` is true; the next render brings it.
    rerender(live({ data: ['a'], isReloading: true }));
    rerender(live(outcome));
  };
  pull({ data: ['a'], failure: ErrorGenerate.generateError(-1, 'Out of order') });
  // Known data counts before the failure, so the state is Idle and only the toast tells of the
  // error.
  expect([result.current.data, result.current.refreshState]).toEqual([['a'], RefreshState.Idle]);
  pull({ data: ['a', 'b'] });
  const told = jest.mocked(toast).mock.calls.map(([text]) => text);
  expect(told).toEqual([expect.stringContaining('Out of order'), 'Updated']);
});
