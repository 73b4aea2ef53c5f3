import { useOrderBookData } from '@/lib/quotation/marketHooks';
import type { OrderBookRecord } from '@/lib/quotation/orderBook';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { usePageFocused } from '../PageFocusManager';

/** Number of levels of the order book to ask for. Callers with the same number share one subscription. */
const LEVELS = 150;

/** A pair's order book while the screen is in front. It changes at most once every `duration` ms. */
export const useSwapBook = (
  { base = '', quote = '' }: Partial<PairName>,
  duration: number,
): OrderBookRecord | undefined => useOrderBookData({ base, quote, duration, limit: LEVELS, focused: usePageFocused() });
