import { useMemo } from 'react';
import { type Observable, switchMap } from 'rxjs';
import { batchCreateCustomOrders, type SplitOutcome, verifyCanGridTrade } from './createSplit';
import { type SplitForm, type SplitParams, splitParamsOf } from './splitOrder';
import { type FollowedTerms, useKnownOfOrder } from './useKnownOfOrder';
import type { CheckedOrder } from './verifyFuturesOrder';

interface SplitEntry extends SplitParams, FollowedTerms {
  /** Checks all orders and answers them as they are sent, or fails with the first error. */
  verifyCanTrade: () => Observable<CheckedOrder[]>;
  /** Checks all orders once more and sends them, once. */
  createOrders: () => Observable<SplitOutcome>;
}

/** State of the form that spreads one order over several limits. */
export function useManualBatchTradeParams(form: SplitForm, isFocused = true): SplitEntry {
  const { symbolInfo } = form;
  const known = useKnownOfOrder(symbolInfo, isFocused);
  // The form is a new record at each draw; only its content tells whether anything has changed.
  const typed = JSON.stringify({ ...form, symbolInfo: undefined });
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  const params = useMemo(() => splitParamsOf(form, known), [symbolInfo, typed, known]);
  const verifyCanTrade = () => verifyCanGridTrade(params);
  return {
    ...known,
    ...params,
    verifyCanTrade,
    createOrders: () =>
      verifyCanTrade().pipe(
        switchMap((checked) =>
          batchCreateCustomOrders(
            checked.map(({ request }) => request),
            known.info?.marginType,
          ),
        ),
      ),
  };
}
