import { useEffect, useLayoutEffect, useRef } from 'react';
import type { LayoutChangeEvent, ScrollViewProps } from 'react-native';

/** Time after which new rows have been laid out (ms). */
const LAYOUT_TIME = 100;

/**
 * Loads more rows into a list that doesn't fill its place: it can't be scrolled, so its end is never reached. This goes
 * on as long as new rows come. Answers the properties with which the list reports its size.
 */
export function useFilling(rows: number, loadMore: (() => void) | undefined, props: ScrollViewProps): ScrollViewProps {
  const heights = useRef({ view: 0, content: 0 });
  const askedAt = useRef(0);
  const latest = useRef({ rows, loadMore });
  useLayoutEffect(() => {
    latest.current = { rows, loadMore };
    if (rows < askedAt.current) askedAt.current = 0;
  });
  const measure = (change: Partial<typeof heights.current>) => {
    const { view, content } = Object.assign(heights.current, change);
    const { rows: known, loadMore: ask } = latest.current;
    if (!ask || view === 0 || content === 0 || content > view || known <= askedAt.current) return;
    askedAt.current = known;
    ask();
  };
  // New rows can be exactly as high as the content before, and then no event reports a new height.
  const canLoad = loadMore !== undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the measure reads what is current
  useEffect(() => {
    if (!canLoad || rows === 0) return;
    const timer = setTimeout(() => measure({}), LAYOUT_TIME);
    return () => clearTimeout(timer);
  }, [canLoad, rows]);
  return {
    onLayout: (event: LayoutChangeEvent) => {
      props.onLayout?.(event);
      measure({ view: event.nativeEvent.layout.height });
    },
    onContentSizeChange: (width, height) => {
      props.onContentSizeChange?.(width, height);
      measure({ content: height });
    },
  };
}
