import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { publishTypeEnum } from '@/lib/trade/wireExperts';

/** Experts whose bots can be copied, by a part of their name. */
export function findExperts(experts: readonly TradePublisher[], search: string): TradePublisher[] {
  const wanted = search.trim().toUpperCase();
  return experts.filter(
    ({ publish_type: type, display_name: name = '' }) =>
      type === publishTypeEnum.postAndShowOrder && name.toUpperCase().includes(wanted),
  );
}
