import { useSubject } from '@/lib/common/streamHooks';
import { ordersUnderWay } from '@/lib/trade/api/ordersUnderWay';
import { useApiKey } from '../account/useAccount';
import { usePageFocused } from '../PageFocusManager';
import { type AvailableBalance, useAvailableBalance } from './balanceHooks';

/**
 * What the form of an order or a bot measures its amount by, while it is in front; absent until it is known. It stands
 * still while an order is on its way: what that sets aside isn't missing.
 */
export function useSpendable({ base, quote }: { base: string; quote: string }): AvailableBalance | undefined {
  const isOrdering = useSubject(ordersUnderWay) > 0;
  return useAvailableBalance(usePageFocused() && !isOrdering, base, quote, useApiKey());
}
