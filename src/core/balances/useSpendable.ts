import { useSubject } from '@/lib/common/streamHooks';
import { ordersUnderWay } from '@/lib/trade/api/ordersUnderWay';
import { useApiKey } from '../account/useAccount';
import { usePageFocused } from '../PageFocusManager';
import { type AvailableBalance, useAvailableBalance } from './balanceHooks';

/**
 * Balances by which the form of an order or a bot checks its amount, while it is in front; absent until they are known.
 * They don't change while an order is on its way: coins set aside for it must not look missing.
 */
export function useSpendable({ base, quote }: { base: string; quote: string }): AvailableBalance | undefined {
  const isOrdering = useSubject(ordersUnderWay) > 0;
  return useAvailableBalance(usePageFocused() && !isOrdering, base, quote, useApiKey());
}
