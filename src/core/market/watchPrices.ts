import { combineLatest, filter, map, type Observable, of, skip, switchMap, take, timer } from 'rxjs';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { PageFocusManager } from '../PageFocusManager';
import { priceGap } from './priceGap';

/** Time without prices before the app says so (ms). Most lost connections are back by then. */
const PATIENCE = 3000;

/** Sends one value when the lost connection is back. */
export const connectionBack = (): Observable<unknown> =>
  getGlobalQuotationSocketMgr().isHeard.pipe(skip(1), filter(Boolean), take(1));

/** Begins to keep `priceGap` up to date. */
export function watchPrices(): void {
  const quotation = getGlobalQuotationSocketMgr();
  combineLatest([quotation.isHeard, PageFocusManager.instance.getPageFocusObservable()])
    .pipe(
      // While the app isn't in front it has no connection, and needs none.
      switchMap(([isHeard, inFront]) =>
        isHeard || !inFront ? of(undefined) : timer(PATIENCE).pipe(map(() => quotation.lastHeard)),
      ),
    )
    .subscribe(priceGap);
}
