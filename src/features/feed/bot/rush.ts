import { MINUTE } from '@/lib/common/durations';
import { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import type { WireFeedPost } from '@/lib/trade/wireFeed';

/** So many within `RUSH_MINUTES` are told in one line. */
const MANY = 5;
export const RUSH_MINUTES = 30;

const PUT_IN: readonly OrderFeedAction[] = [OrderFeedAction.open, OrderFeedAction.invest_in];

/** What people have just put into a bot, when that was often. Whoever takes money out or stops is no part of it. */
export function rushOf<T extends Pick<WireFeedPost, 'action' | 'create_time'>>(deeds: readonly T[], now: number): T[] {
  const since = now - RUSH_MINUTES * MINUTE;
  const recent = deeds.filter(({ action, create_time }) => PUT_IN.includes(action) && Number(create_time) >= since);
  return recent.length >= MANY ? recent : [];
}
