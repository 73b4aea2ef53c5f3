import { useEffect, useState } from 'react';
import { useSubject } from '@/lib/common/streamHooks';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';

/** Some services that are down let everybody wait. */
const PATIENCE = 5000;

/** For a list that has nothing to show yet: whether its services let people wait, and how to ask them at once. */
export function useMarketService(): { isDown: boolean; retry: () => void } {
  const hasFailed = useSubject(SymbolDataProvider.spot.hasFailed);
  const [attempt, setAttempt] = useState(0);
  const [gaveUp, giveUp] = useState<number>();
  useEffect(() => {
    const timer = setTimeout(() => giveUp(attempt), PATIENCE);
    return () => clearTimeout(timer);
  }, [attempt]);
  const retry = () => {
    setAttempt(attempt + 1);
    SymbolDataProvider.spot.retry();
    getGlobalQuotationSocketMgr().reconnect();
  };
  return { isDown: hasFailed || gaveUp === attempt, retry };
}
