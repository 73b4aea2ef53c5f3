import { useState } from 'react';
import { SafeDecimal } from '../common/SafeDecimal';
import { getConditionDirection, type TriggerDirection } from './grid/createRequest';
import { isSet } from './isSet';

interface TypedTrigger {
  /** On which way the price comes to it; absent until that is known. */
  direction?: TriggerDirection;
  /** It was the price of that moment: there is nothing to wait for. */
  isReached: boolean;
}

const NONE: TypedTrigger = { isReached: false };

/**
 * What was typed as the trigger of a form. It is settled as it is typed: the market moves on while people read what they
 * are about to confirm, and must not turn it round.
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

/** For bots that take no trigger at the price of now. */
export const useTriggerDirection = (...typed: Parameters<typeof useTypedTrigger>): TriggerDirection | undefined =>
  useTypedTrigger(...typed).direction;
