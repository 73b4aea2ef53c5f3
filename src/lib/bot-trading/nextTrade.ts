import type { OrderOf } from '../trade/orderModel/ExchangeOrder';
import { nextBuyAt } from './recurringBuy/wireBuyTimes';

/**
 * When a bot trades next, in milliseconds; nothing for one that has ended. A paused one is told when it would: its owner
 * may be about to let it go on. `now` is the time of the services, not the phone's.
 */
export function nextTradeOf(
  order: OrderOf<'enhanced_aip' | 'aip' | 'twap'>,
  now: number,
  /** Another one than the bot has, in seconds. */
  period?: number,
): number | undefined {
  if (!order.isRunning) return undefined;
  const createdAt = order.timestamp;
  // The older bots name their last trade only, and one that lies whole periods after the first is as good.
  if ('exchangeAIPOrder' in order) {
    const { interval, lastInvestTime } = order.exchangeAIPOrder;
    return nextBuyAt({ interval: period ?? interval, firstBuyAt: lastInvestTime * 1000, createdAt }, now);
  }
  if ('exchangeTWAPOrder' in order) {
    return nextBuyAt({ interval: period ?? order.exchangeTWAPOrder.interval, createdAt }, now);
  }
  const { coins, triggerTime: startAt, isConditionAndNotTriggered } = order.exchangeEnhancedAipOrder;
  const [coin] = coins;
  if (!coin) return undefined;
  if (isConditionAndNotTriggered) return startAt || undefined;
  const interval = period ?? coin.interval;
  return nextBuyAt({ interval, firstBuyAt: coin.firstTradeTime, startAt, createdAt }, now);
}
