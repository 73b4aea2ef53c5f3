import { useEffect, useState } from 'react';
import { useAllTicker } from '@/core/market/tickerHooks';

const PATIENCE = 2000;

/**
 * Whether prices are there to sort by. Rows that are shown before would change places in the moment in which people
 * reach for them; whoever has no connection sees them after a while all the same.
 */
export function useFirstPrices(isActive: boolean): boolean {
  const isKnown = useAllTicker(isActive, true, true) !== undefined;
  const [hasWaited, setWaited] = useState(false);
  useEffect(() => {
    if (isKnown) return;
    const timer = setTimeout(() => setWaited(true), PATIENCE);
    return () => clearTimeout(timer);
  }, [isKnown]);
  return isKnown || hasWaited;
}
