import { useState } from 'react';
import { getConditionDirection, type TriggerDirection } from './grid/createRequest';
import { isNumber } from './isNumber';

/**
 * On which way the price comes to the trigger of a form. It is settled as the trigger is typed: the market moves on while
 * people read what they are about to confirm, and must not turn it round.
 */
export function useTriggerDirection(
  { symbol }: { symbol: string },
  triggerPrice: string | undefined,
  currentPrice: string,
): TriggerDirection | undefined {
  const [settled, settle] = useState<{ trigger: string; direction: TriggerDirection | undefined }>();
  const trigger = isNumber(triggerPrice) ? `${symbol} ${triggerPrice}` : '';
  if (!trigger && settled) settle(undefined);
  if (trigger && settled?.trigger !== trigger && isNumber(currentPrice)) {
    settle({ trigger, direction: getConditionDirection(triggerPrice, currentPrice) });
  }
  return settled?.trigger === trigger ? settled.direction : undefined;
}
