import type { FollowOrder } from '@/features/trading';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';

/** Events for which the page of a new bot opens: create a bot like another one, or react to the end of a copied bot. */
export const TradeOrderEvent = { createOrder: 'createOrder', closeOrder: 'closeOrder' } as const;
export type TradeOrderEvent = (typeof TradeOrderEvent)[keyof typeof TradeOrderEvent];

/**
 * Request to create a bot with the settings of another order, or to ask whether the user's own bot should stop because
 * the copied bot has ended.
 */
export type BotEvent =
  | { type: typeof TradeOrderEvent.createOrder; value: FollowOrder }
  | { type: typeof TradeOrderEvent.closeOrder; value: FollowedEnd };

export interface FollowedEnd {
  order: BotOrder;
  /**
   * Whether `order` is a bot of the user's that is similar to the ended bot. Otherwise, `order` is the ended bot
   * itself.
   */
  isSimilarOrder?: boolean;
}
