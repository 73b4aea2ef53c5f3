import { useSubject } from '@/lib/common/streamHooks';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { usePatience } from '../usePatience';

function askAgain(): void {
  SymbolDataProvider.spot.retry();
  getGlobalQuotationSocketMgr().reconnect();
}

/** For a list that has nothing to show yet: whether its services let people wait, and how to ask them at once. */
export function useMarketService(): { isDown: boolean; retry: () => void } {
  const hasFailed = useSubject(SymbolDataProvider.spot.hasFailed);
  const { isOver, retry } = usePatience(askAgain);
  return { isDown: hasFailed || isOver, retry };
}
