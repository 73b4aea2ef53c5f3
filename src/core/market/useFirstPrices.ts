import { useEffect, useState } from 'react';
import type { TickerMap } from '@/lib/quotation/ticker';
import { useTickerOrder } from '@/lib/quotation/tickerHooks';

/** Screens that follow a few markets leave a few prices behind. */
const FEW = 20;
const PATIENCE = 2000;

const boardOf = ({ size }: TickerMap): readonly boolean[] => (size > FEW ? [true] : []);

/**
 * Whether prices are there to sort by. Rows that are shown before would change places in the moment in which people
 * reach for them; whoever has no connection sees them after a while all the same.
 */
export function useFirstPrices(isActive: boolean): boolean {
  const isKnown = useTickerOrder(boardOf, { isActive }).length > 0;
  return useKnownOrLate(isKnown);
}

/** Whether something is known, or has let people wait for long enough. */
export function useKnownOrLate(isKnown: boolean, patience = PATIENCE): boolean {
  const [hasWaited, setWaited] = useState(false);
  useEffect(() => {
    if (isKnown) return;
    const timer = setTimeout(() => setWaited(true), patience);
    return () => clearTimeout(timer);
  }, [isKnown, patience]);
  return isKnown || hasWaited;
}
