import { useState } from 'react';
import { SafeDecimal } from '../common/SafeDecimal';
import { getConditionDirection, type TriggerDirection } from './grid/createRequest';
import { isSet } from './isSet';

interface TypedTrigger {
  /** Whether the price must rise or fall to the trigger; absent until that is known. */
  direction?: TriggerDirection;
  /** True when the trigger was the current price at the moment of typing: there is nothing to wait for. */
  isReached: boolean;
}

const NONE: TypedTrigger = { isReached: false };

/**
 * Direction of a typed trigger price, settled when the user types that price: the market moves on while the user reads
 * the confirmation, and must not turn the direction round.
 */
export function useTypedTrigger(
  { symbol }: { symbol: string },
  triggerPrice: string | undefined,
  currentPrice: string,
): TypedTrigger {
  const [settled, settle] = useState<TypedTrigger & { trigger: string }>();
  const trigger = isSet(triggerPrice) ? `${symbol} ${triggerPrice}` : '';
  if (!trigger && settled) settle(undefined);
  if (trigger && settled?.trigger !== trigger && isSet(currentPrice)) {
    const isReached = new SafeDecimal(triggerPrice).eq(currentPrice);
    settle({ trigger, direction: getConditionDirection(triggerPrice, currentPrice), isReached });
  }
  return settled?.trigger === trigger ? settled : NONE;
}

/** Direction of a typed trigger price, for bots that don't accept the current price as a trigger. */
export const useTriggerDirection = (...typed: Parameters<typeof useTypedTrigger>): TriggerDirection | undefined =>
  useTypedTrigger(...typed).direction;
