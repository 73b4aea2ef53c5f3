import { useMemo } from 'react';
import type { Observable } from 'rxjs';
import { type FuturesFigures, type FuturesForm, tradeParamsOf } from './tradeParamsOf';
import { type FollowedTerms, useKnownOfOrder } from './useKnownOfOrder';
import { type CheckedOrder, createFutureOrder, verifyFuturesOrder } from './verifyFuturesOrder';

interface OrderEntry extends FuturesFigures, FollowedTerms {
  /** Fails with the first thing that is wrong. Ask before the confirmation, which may have to speak of a far limit. */
  verifyCanTrade: () => Observable<CheckedOrder>;
  /** Checks once more and sends, once. The answer has the id that the order's stops need. */
  createOrder: () => ReturnType<typeof createFutureOrder>;
}

/**
 * An order form for perpetual contracts. Leverage, kind of margin, fee and position mode are the user's own, as the exchange
 * tells them. A screen that isn't in front says so by `isFocused`.
 */
export function useFutureTradeParams(form: FuturesForm, isFocused = true): OrderEntry {
  const { symbolInfo, triggerPrice } = form;
  const known = useKnownOfOrder(symbolInfo, isFocused, triggerPrice === undefined);
  // The form is a new record at each draw; what is in it tells whether anything has changed.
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
