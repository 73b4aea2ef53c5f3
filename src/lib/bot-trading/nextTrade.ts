import type { OrderOf } from '../trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '../trade/orderModel/innerOrder';
import { nextBuyAt } from './recurringBuy/wireBuyTimes';

/**
 * Time of a bot's next trade, in milliseconds; undefined for a bot that has ended. A paused bot gets the time at which
 * it would trade: the user may be about to resume it. `now` is the time of the services, not the phone's.
 */
export function nextTradeOf(
  order: OrderOf<'enhanced_aip' | 'aip' | 'twap'>,
  now: number,
  /** Period to calculate with in place of the bot's own, in seconds. */
  period?: number,
): number | undefined {
  if (!order.isRunning) return undefined;
  const createdAt = order.timestamp;
  // The older bots name only their last trade. It lies whole periods after the first one, and so serves as well.
  if (!('exchangeEnhancedAipOrder' in order)) {
    const { interval, lastInvestTime } = getInnerOrder(order);
    return nextBuyAt({ interval: period ?? interval, firstBuyAt: lastInvestTime * 1000, createdAt }, now);
  }
  const { coins, triggerTime: startAt, isConditionAndNotTriggered } = order.exchangeEnhancedAipOrder;
  const [coin] = coins;
  if (!coin) return undefined;
  if (isConditionAndNotTriggered) return startAt || undefined;
  const interval = period ?? coin.interval;
  return nextBuyAt({ interval, firstBuyAt: coin.firstTradeTime, startAt, createdAt }, now);
}
