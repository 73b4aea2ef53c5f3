import { createContext, useContext, useLayoutEffect } from 'react';

/** Tells the sheet whether its content scrolls by itself. */
export const OwnScrollContext = createContext<(scrolls: boolean) => void>(() => {});

export function useOwnScroll(scrolls: boolean): void {
  const tell = useContext(OwnScrollContext);
  useLayoutEffect(() => {
    if (!scrolls) return;
    tell(true);
    return () => tell(false);
  }, [scrolls, tell]);
}

/**
 * The style of a body that holds a `SheetScrollView` with `fits`: as high as its content, or as the sheet can be.
 * With `flex: 1` phones would push the buttons of a very long body out of sight.
 */
export const fittedBody = { flexGrow: 1, flexShrink: 1 } as const;
