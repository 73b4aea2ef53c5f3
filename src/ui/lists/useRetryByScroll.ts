import { useLayoutEffect, useRef } from 'react';
import type { FlatListProps } from 'react-native';

/** Between two movements of a finger; a list that rolls on reports more often. */
const PAUSE = 150;

type OnScroll = FlatListProps<unknown>['onScroll'];

/**
 * Asks again for a page that failed as soon as people scroll on towards the end of the list. Never by itself, nor while
 * the list still rolls: without a network it would ask without end.
 */
export function useRetryByScroll(retry: (() => void) | undefined, onScroll: OnScroll): OnScroll {
  const last = useRef({ at: 0, offset: 0, isNew: false });
  const hasFailed = retry !== undefined;
  useLayoutEffect(() => {
    if (hasFailed) last.current = { at: Date.now(), offset: Number.POSITIVE_INFINITY, isNew: false };
  }, [hasFailed]);
  if (!retry) return onScroll;
  return (event) => {
    onScroll?.(event);
    const { contentOffset, contentSize, layoutMeasurement } = event.nativeEvent;
    const { at, offset, isNew } = last.current;
    const now = Date.now();
    last.current = { at: now, offset: contentOffset.y, isNew: isNew || now - at > PAUSE };
    const rest = contentSize.height - layoutMeasurement.height - contentOffset.y;
    if (last.current.isNew && contentOffset.y > offset && rest < layoutMeasurement.height) retry();
  };
}
