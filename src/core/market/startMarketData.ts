import { skip } from 'rxjs';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { PageFocusManager } from '../PageFocusManager';
import { ExchangeSymbolCache } from './ExchangeSymbolCache';

/** On a return the screens need the network first. */
const SYMBOLS_AFTER_RETURN = 3000;

/** Prices and markets from here on, as long as the app is in front. The hosts must have been chosen. */
export function startMarketData(): void {
  const quotation = getGlobalQuotationSocketMgr();
  ExchangeSymbolCache.init();
  let startingSymbols: ReturnType<typeof setTimeout> | undefined;
  const passages = PageFocusManager.instance.getPageFocusObservable().pipe(skip(1));
  passages.subscribe((inFront) => {
    quotation.onAppStateChanged(!inFront);
    clearTimeout(startingSymbols);
    if (inFront) startingSymbols = setTimeout(ExchangeSymbolCache.start, SYMBOLS_AFTER_RETURN);
    else ExchangeSymbolCache.stop();
  });
}
