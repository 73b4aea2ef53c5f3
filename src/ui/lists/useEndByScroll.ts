import { useLayoutEffect, useRef } from 'react';
import type { FlatListProps } from 'react-native';

/** Between two movements of a finger; a list that rolls on reports more often. */
const PAUSE = 150;

type OnScroll = FlatListProps<unknown>['onScroll'];

interface Wishes {
  /** Whenever a scroll comes near the end. */
  more?: () => void;
  /**
   * For a page that failed: only when people scroll on, never while the list still rolls. Without a network it would be
   * asked for without end.
   */
  retry?: () => void;
}

/** What a list does when it is scrolled to less than its own height from its end. */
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
