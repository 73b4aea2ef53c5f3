import { useLayoutEffect, useRef } from 'react';
import type { FlatListProps } from 'react-native';

/** Shortest pause between two scrolls of a finger (ms). A list that keeps rolling reports more often. */
const PAUSE = 150;

type OnScroll = FlatListProps<unknown>['onScroll'];

interface Wishes {
  /** Called whenever a scroll comes near the end. */
  more?: () => void;
  /**
   * Called to load a failed page again, only when the user scrolls on, and not while the list still rolls. Without a
   * network the page would otherwise be asked for without end.
   */
  retry?: () => void;
}

/** Calls a list's functions when it is scrolled to less than its own height from its end. */
export function useEndByScroll({ more, retry }: Wishes, onScroll: OnScroll): OnScroll {
  const last = useRef({ at: 0, offset: 0, isNew: false });
  const hasFailed = retry !== undefined;
  useLayoutEffect(() => {
    if (hasFailed) last.current = { at: Date.now(), offset: Number.POSITIVE_INFINITY, isNew: false };
  }, [hasFailed]);
  if (!more && !retry) return onScroll;
  return (event) => {
    onScroll?.(event);
    const { contentOffset, contentSize, layoutMeasurement } = event.nativeEvent;
    const { at, offset, isNew } = last.current;
    const now = Date.now();
    last.current = { at: now, offset: contentOffset.y, isNew: isNew || now - at > PAUSE };
    if (contentSize.height - layoutMeasurement.height - contentOffset.y >= layoutMeasurement.height) return;
    more?.();
    if (last.current.isNew && contentOffset.y > offset) retry?.();
  };
}
