import type { FollowOrder } from '@/features/trading';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';

/** Events for which the page of a new bot opens: create one like another bot, or stop the user's copy of one. */
export const TradeOrderEvent = { createOrder: 'createOrder', closeOrder: 'closeOrder' } as const;
export type TradeOrderEvent = (typeof TradeOrderEvent)[keyof typeof TradeOrderEvent];

/** Create a bot with the settings of another order, or stop the user's own because the copied one has ended. */
export type BotEvent =
  | { type: typeof TradeOrderEvent.createOrder; value: FollowOrder }
  | { type: typeof TradeOrderEvent.closeOrder; value: FollowedEnd };

export interface FollowedEnd {
  order: BotOrder;
  /** Whether `order` is the user's own bot, which is like the copied one. */
  isSimilarOrder?: boolean;
}
