import { combineLatest, filter, map, type Observable, of, skip, switchMap, take, timer } from 'rxjs';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { PageFocusManager } from '../PageFocusManager';
import { priceGap } from './priceGap';

/** A lost connection is mostly back within moments. */
const PATIENCE = 3000;

/** Speaks once, when the connection has come back. */
export const connectionBack = (): Observable<unknown> =>
  getGlobalQuotationSocketMgr().isHeard.pipe(skip(1), filter(Boolean), take(1));

/** Tells from here on whether prices come. */
export function watchPrices(): void {
  const quotation = getGlobalQuotationSocketMgr();
  combineLatest([quotation.isHeard, PageFocusManager.instance.getPageFocusObservable()])
    .pipe(
      // An app that isn't in front has no connection, and needs none.
      switchMap(([isHeard, inFront]) =>
        isHeard || !inFront ? of(undefined) : timer(PATIENCE).pipe(map(() => quotation.lastHeard)),
      ),
    )
    .subscribe(priceGap);
}
