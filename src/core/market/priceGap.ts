import { BehaviorSubject } from 'rxjs';
import { useSubject } from '@/lib/common/streamHooks';

/** `watchPrices` tells it: the start has this, but not yet the connection to the market data. */
export const priceGap = new BehaviorSubject<number | undefined>(undefined);

/** While no prices come: when the last ones did, 0 if none have since the app was started. Else nothing. */
export const usePriceGap = (): number | undefined => useSubject(priceGap);
