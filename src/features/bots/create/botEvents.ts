import type { FollowOrder } from '@/features/trading';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';

/** What a form of bots can be opened for, beside a new bot. */
export const TradeOrderEvent = { createOrder: 'createOrder', closeOrder: 'closeOrder' } as const;
export type TradeOrderEvent = (typeof TradeOrderEvent)[keyof typeof TradeOrderEvent];

/** Make a bot after another order, or end one's own because whoever was followed is no longer. */
export type BotEvent =
  | { type: typeof TradeOrderEvent.createOrder; value: FollowOrder }
  | { type: typeof TradeOrderEvent.closeOrder; value: FollowedEnd };

export interface FollowedEnd {
  order: BotOrder;
  /** It is the user's own bot, like the one that was followed. */
  isSimilarOrder?: boolean;
}
