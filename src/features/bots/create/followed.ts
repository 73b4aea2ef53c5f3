import { useState } from 'react';
import type { FollowOrder } from '@/features/trading';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { botFormOf, existingBotsOf, isBot } from '../kinds';

const partsOf = (order: ExchangeOrder) =>
  (getInnerOrder(order) ?? {}) as { subType?: string; coins?: readonly { base: string }[] };

/** Whether bots of the order's type can hold several coins. */
export const holdsCoins = (order: ExchangeOrder): boolean => partsOf(order).coins !== undefined;

/** The bot type key of the form in which an order like this is made. */
export function formKeyOf(order: ExchangeOrder): string {
  const own = isBot(order) && existingBotsOf(order.orderType)?.formKey?.(order);
  if (own) return own;
  const { subType } = partsOf(order);
  return subType ? `${order.orderType}_${subType}` : order.orderType;
}

/** The pair with which the form for a bot like this order begins; none where the form chooses its own coins. */
export function pairToFollow(order: ExchangeOrder): PairName | undefined {
  if (!botFormOf(formKeyOf(order))?.pair) return undefined;
  return { base: partsOf(order).coins?.[0]?.base ?? order.base, quote: order.quote };
}

/**
 * The followed order, until the user chooses another pair. The order's settings don't fit that pair, and don't return
 * when the user goes back to the first one.
 */
export function useFollowed(
  followOrder: FollowOrder | undefined,
  pair: PairName | undefined,
  symbol: SymbolRecord | string,
): FollowOrder | undefined {
  const [isFollowing, setFollowing] = useState(true);
  const isOther = pair && typeof symbol !== 'string' && (symbol.base !== pair.base || symbol.quote !== pair.quote);
  if (isFollowing && isOther) setFollowing(false);
  return isFollowing && !isOther ? followOrder : undefined;
}
