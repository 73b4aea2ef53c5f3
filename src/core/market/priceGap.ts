import { useEffect, useState } from 'react';
import { combineLatest, filter, map, type Observable, of, skip, switchMap, take, timer } from 'rxjs';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { PageFocusManager } from '../PageFocusManager';

/** A lost connection is mostly back within moments. */
const PATIENCE = 3000;

/** Speaks once, when the connection has come back. */
export const connectionBack = (): Observable<unknown> =>
  getGlobalQuotationSocketMgr().isHeard.pipe(skip(1), filter(Boolean), take(1));

/** While no prices come: when the last ones did, 0 if none have since the app was started. Else nothing. */
export function usePriceGap(): number | undefined {
  const [since, setSince] = useState<number>();
  useEffect(() => {
    const quotation = getGlobalQuotationSocketMgr();
    const gaps = combineLatest([quotation.isHeard, PageFocusManager.instance.getPageFocusObservable()]).pipe(
      // An app that isn't in front has no connection, and needs none.
      switchMap(([isHeard, inFront]) =>
        isHeard || !inFront ? of(undefined) : timer(PATIENCE).pipe(map(() => quotation.lastHeard)),
      ),
    );
    const following = gaps.subscribe(setSince);
    return () => following.unsubscribe();
  }, []);
  return since;
}
