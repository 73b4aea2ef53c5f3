import { useMemo } from 'react';
import type { Observable } from 'rxjs';
import { type FuturesFigures, type FuturesForm, tradeParamsOf } from './tradeParamsOf';
import { type FollowedTerms, useKnownOfOrder } from './useKnownOfOrder';
import { type CheckedOrder, createFutureOrder, verifyFuturesOrder } from './verifyFuturesOrder';

interface OrderEntry extends FuturesFigures, FollowedTerms {
  /**
   * Checks the order and fails with the first error. To be called before the confirmation, which may have to warn that
   * the limit price is far from the market price.
   */
  verifyCanTrade: () => Observable<CheckedOrder>;
  /** Checks the order once more and sends it, once. The answer has the id that the order's stops need. */
  createOrder: () => ReturnType<typeof createFutureOrder>;
}

/**
 * State of an order form for perpetual contracts. Leverage, type of margin, fee and position mode are the user's own,
 * as the exchange tells them. A screen that isn't in front passes `isFocused` as false.
 */
export function useFutureTradeParams(form: FuturesForm, isFocused = true): OrderEntry {
  const { symbolInfo, triggerPrice } = form;
  const known = useKnownOfOrder(symbolInfo, isFocused, triggerPrice === undefined);
  // The form is a new record at each draw; only its content tells whether anything has changed.
  const typed = JSON.stringify({ ...form, symbolInfo: undefined });
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  const figures = useMemo(() => tradeParamsOf(form, known), [symbolInfo, typed, known]);
  const { tradeParams, errorInfo } = figures;
  return {
    ...known,
    ...figures,
    verifyCanTrade: () => verifyFuturesOrder(tradeParams, errorInfo),
    createOrder: () => createFutureOrder(tradeParams, errorInfo),
  };
}
