import { useState } from 'react';
import type { FollowOrder } from '@/features/trading';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { botFormOf, existingBotsOf, isBot } from '../kinds';

const partsOf = (order: ExchangeOrder) =>
  (getInnerOrder(order) ?? {}) as { subType?: string; coins?: readonly { base: string }[] };

/** The bot type key of the form in which an order like this is made. */
export function formKeyOf(order: ExchangeOrder): string {
  const own = isBot(order) && existingBotsOf(order.orderType)?.formKey?.(order);
  if (own) return own;
  const { subType } = partsOf(order);
  return subType ? `${order.orderType}_${subType}` : order.orderType;
}

/** The pair with which that form begins; none where it chooses its own coins. */
export function pairToFollow(order: ExchangeOrder): PairName | undefined {
  if (!botFormOf(formKeyOf(order))?.pair) return undefined;
  return { base: partsOf(order).coins?.[0]?.base ?? order.base, quote: order.quote };
}

/** The followed order, until the user chooses another pair: what it says doesn't fit there, nor when they come back. */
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
