import { BehaviorSubject } from 'rxjs';
import { useSubject } from '@/lib/common/streamHooks';

/**
 * The value behind `usePriceGap`, set by `watchPrices`. It stands in a module of its own because the app's start needs
 * it before the market data loads.
 */
export const priceGap = new BehaviorSubject<number | undefined>(undefined);

/**
 * Time of the last prices, while no new ones come; 0 if none have come since the app was started. Nothing while prices
 * come as usual.
 */
export const usePriceGap = (): number | undefined => useSubject(priceGap);
