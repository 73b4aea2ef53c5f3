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
