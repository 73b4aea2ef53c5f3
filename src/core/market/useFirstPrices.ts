import { useEffect, useState } from 'react';
import type { TickerMap } from '@/lib/quotation/ticker';
import { useTickerOrder } from '@/lib/quotation/tickerHooks';

/**
 * Number of known prices up to which only a few markets were followed. More prices mean that a whole list has loaded.
 */
const FEW = 20;
const PATIENCE = 2000;

const boardOf = ({ size }: TickerMap): readonly boolean[] => (size > FEW ? [true] : []);

/**
 * Whether there are prices to sort a list by. Rows shown earlier would change places just when the user reaches for
 * them. Without a connection it becomes true after a while anyway.
 */
export function useFirstPrices(isActive: boolean): boolean {
  const isKnown = useTickerOrder(boardOf, { isActive }).length > 0;
  return useKnownOrLate(isKnown);
}

/** Whether the data is known, or the user has waited long enough without it. */
export function useKnownOrLate(isKnown: boolean, patience = PATIENCE): boolean {
  const [hasWaited, setWaited] = useState(false);
  useEffect(() => {
    if (isKnown) return;
    const timer = setTimeout(() => setWaited(true), patience);
    return () => clearTimeout(timer);
  }, [isKnown, patience]);
  return isKnown || hasWaited;
}
