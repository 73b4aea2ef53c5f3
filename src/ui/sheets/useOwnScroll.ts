import { createContext, useContext, useLayoutEffect, useRef } from 'react';
import type { LayoutChangeEvent, ScrollViewProps } from 'react-native';

interface OwnScroll {
  /** Whether the content scrolls by itself. */
  setScrolls: (scrolls: boolean) => void;
  /** How much higher the scrolled content is than its view; less than 0 where room is left. */
  setOverflow: (height: number) => void;
}

/** Tells the sheet about the scroll view in it. */
export const OwnScrollContext = createContext<OwnScroll>({ setScrolls: () => {}, setOverflow: () => {} });

/** What a sheet's scroll view listens with: to its own size and that of its content. */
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
