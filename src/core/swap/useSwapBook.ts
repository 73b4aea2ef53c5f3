import { useOrderBookData } from '@/lib/quotation/marketHooks';
import type { OrderBookRecord } from '@/lib/quotation/orderBook';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { usePageFocused } from '../PageFocusManager';

/** All who ask for the same levels share one subscription. */
const LEVELS = 150;

/** A pair's order book, at most one every so many ms, while the screen is in front. */
export const useSwapBook = (
  { base = '', quote = '' }: Partial<PairName>,
  duration: number,
  isWanted = true,
): OrderBookRecord | undefined =>
  useOrderBookData({ base, quote, duration, limit: LEVELS, focused: usePageFocused() && isWanted });
