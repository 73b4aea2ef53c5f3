import { useSubject } from '@/lib/common/streamHooks';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { usePatience } from '../usePatience';

function askAgain(): void {
  SymbolDataProvider.spot.retry();
  getGlobalQuotationSocketMgr().reconnect();
}

/**
 * For an empty list of markets: whether the services behind it don't answer, and a function that asks them again at
 * once.
 */
export function useMarketService(): { isDown: boolean; retry: () => void } {
  const hasFailed = useSubject(SymbolDataProvider.spot.hasFailed);
  const { isOver, retry } = usePatience(askAgain);
  return { isDown: hasFailed || isOver, retry };
}
