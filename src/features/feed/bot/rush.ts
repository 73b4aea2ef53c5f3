import { MINUTE } from '@/lib/common/durations';
import { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import type { WireFeedPost } from '@/lib/trade/wireFeed';

/** Number of investments within `RUSH_MINUTES` from which on one line sums them up. */
const MANY = 5;
export const RUSH_MINUTES = 30;

const PUT_IN: readonly OrderFeedAction[] = [OrderFeedAction.open, OrderFeedAction.invest_in];

/**
 * The latest investments in a bot, if there were many within a short time. Users who take money out or stop don't
 * count.
 */
export function rushOf<T extends Pick<WireFeedPost, 'action' | 'create_time'>>(deeds: readonly T[], now: number): T[] {
  const since = now - RUSH_MINUTES * MINUTE;
  const recent = deeds.filter(({ action, create_time }) => PUT_IN.includes(action) && Number(create_time) >= since);
  return recent.length >= MANY ? recent : [];
}
