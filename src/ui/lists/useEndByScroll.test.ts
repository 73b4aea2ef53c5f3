/*
 * Checks with fake timers when `useEndByScroll` calls `retry`: the hook compares `Date.now()`
 * between events, so the test sets each gap by hand.
 */
import { renderHook } from '@testing-library/react-native';
import { useEndByScroll } from './useEndByScroll';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a page that failed is asked for at the next scroll down, not while the list rolls on', () => {
  const retry = jest.fn();
  const { result, rerender } = renderHook<ReturnType<typeof useEndByScroll>, { retry?: () => void }>(
    (props) => useEndByScroll(props, undefined),
    { initialProps: {} },
  );
  const scroll = (y: number, after = 16) => {
    jest.advanceTimersByTime(after);
    const contentSize = { height: 2000, width: 390 };
    const layoutMeasurement = { height: 800, width: 390 };
    result.current?.({ nativeEvent: { contentOffset: { x: 0, y }, contentSize, layoutMeasurement } } as never);
  };
  scroll(900);
  rerender({ retry });
  for (const y of [1000, 1100, 1200]) scroll(y);
  // 500 ms is longer than `PAUSE`, so this scroll counts as new, but 1150 is less than the 1200
  // before it. The mark stays set, and the first move down after it, from 1100 to 1120, asks.
  scroll(1150, 500);
  scroll(1100);
  expect(retry).not.toHaveBeenCalled();
  scroll(1120);
  expect(retry).toHaveBeenCalledTimes(1);
});
