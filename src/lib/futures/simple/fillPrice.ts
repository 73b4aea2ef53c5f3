import { useState } from 'react';
import { useOrderBookData } from '@/lib/quotation/marketHooks';
import type { OrderBookLevel } from '@/lib/quotation/orderBook';
import type { PairName } from '@/lib/quotation/symbolRecord';

export const MOST_LEVELS = 150;

/** Average price at which an order worth `value` would fill; none where the book is smaller than the order. */
export function fillPrice(levels: readonly OrderBookLevel[], value: number): number | undefined {
  const last = levels.find(({ accVolume }) => accVolume >= value);
  if (!last || !(value > 0)) return undefined;
  const { price, volume, quantity, accVolume, accQuantity } = last;
  const rest = accVolume - value;
  return volume > 0 ? value / (accQuantity - (rest / volume) * quantity) : price;
}

interface Deepening {
  /** Number of levels by which the book is deepened at a time. */
  step: number;
  /** Shortest time between two books, in milliseconds. */
  duration: number;
  isActive: boolean;
}

/** Order book of a pair, as deep as an order worth `value` needs it. */
export function useBookFor(
  { base, quote }: PairName,
  value: number,
  sides: readonly ('asks' | 'bids')[],
  { step, duration, isActive }: Deepening,
) {
  const question = `${base}/${quote} ${value} ${sides}`;
  const [asked, ask] = useState({ question, limit: step });
  const limit = asked.question === question ? asked.limit : step;
  const book = useOrderBookData({ base, quote, limit, duration, focused: isActive && value > 0 });
  const isShallow = sides.some((side) => {
    const levels = book?.[side] ?? [];
    return levels.length > 0 && (levels.at(-1)?.accVolume ?? 0) < value;
  });
  // Before asking for an even deeper book, the one that was asked for last must be there.
  if (book && isShallow && book.limit >= limit && limit < MOST_LEVELS) {
    ask({ question, limit: Math.min(MOST_LEVELS, limit + step) });
  }
  return book;
}
