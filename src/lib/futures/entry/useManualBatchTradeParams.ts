import { useMemo } from 'react';
import { type Observable, switchMap } from 'rxjs';
import { batchCreateCustomOrders, type SplitOutcome, verifyCanGridTrade } from './createSplit';
import { type SplitForm, type SplitParams, splitParamsOf } from './splitOrder';
import { type FollowedTerms, useKnownOfOrder } from './useKnownOfOrder';
import type { CheckedOrder } from './verifyFuturesOrder';

interface SplitEntry extends SplitParams, FollowedTerms {
  /** All orders as they will go out, or the first thing that is wrong. */
  verifyCanTrade: () => Observable<CheckedOrder[]>;
  /** Checks once more and sends, once. */
  createOrders: () => Observable<SplitOutcome>;
}

/** The form that spreads one order over several limits. */
export function useManualBatchTradeParams(form: SplitForm, isFocused = true): SplitEntry {
  const { symbolInfo } = form;
  const known = useKnownOfOrder(symbolInfo, isFocused);
  // The form is a new record at each draw; what is in it tells whether anything has changed.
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
