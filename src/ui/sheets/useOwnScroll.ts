import { createContext, useContext, useLayoutEffect, useRef } from 'react';
import type { LayoutChangeEvent, ScrollViewProps } from 'react-native';

interface OwnScroll {
  /** Tells the sheet whether its content scrolls by itself. */
  setScrolls: (scrolls: boolean) => void;
  /** Tells the sheet how much higher the scrolled content is than its view. Negative when there is room left. */
  setOverflow: (height: number) => void;
}

/** Functions by which a scroll view reports to the sheet around it. */
export const OwnScrollContext = createContext<OwnScroll>({ setScrolls: () => {}, setOverflow: () => {} });

/** Properties of a scroll view in a sheet, which report its size and that of its content to the sheet. */
export function useOwnScroll(scrolls: boolean, { onLayout, onContentSizeChange }: ScrollViewProps): ScrollViewProps {
  const { setScrolls, setOverflow } = useContext(OwnScrollContext);
  const heights = useRef({ view: 0, content: 0 });
  useLayoutEffect(() => {
    if (!scrolls) return;
    setScrolls(true);
    return () => setScrolls(false);
  }, [scrolls, setScrolls]);
  const measure = (change: Partial<typeof heights.current>) => {
    const { view, content } = Object.assign(heights.current, change);
    if (scrolls && view > 0 && content > 0) setOverflow(content - view);
  };
  return {
    onLayout: (event: LayoutChangeEvent) => {
      onLayout?.(event);
      measure({ view: event.nativeEvent.layout.height });
    },
    onContentSizeChange: (width, height) => {
      onContentSizeChange?.(width, height);
      measure({ content: height });
    },
  };
}
