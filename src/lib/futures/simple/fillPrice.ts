import { useState } from 'react';
import { useOrderBookData } from '@/lib/quotation/marketHooks';
import type { OrderBookLevel } from '@/lib/quotation/orderBook';
import type { PairName } from '@/lib/quotation/symbolRecord';

export const MOST_LEVELS = 150;

/** What an order worth this much would fill at on average; nothing where the book doesn't hold so much. */
export function fillPrice(levels: readonly OrderBookLevel[], value: number): number | undefined {
  const last = levels.find(({ accVolume }) => accVolume >= value);
  if (!last || !(value > 0)) return undefined;
  const { price, volume, quantity, accVolume, accQuantity } = last;
  const rest = accVolume - value;
  return volume > 0 ? value / (accQuantity - (rest / volume) * quantity) : price;
}

interface Deepening {
  /** More is asked for in steps of so many levels. */
  step: number;
  /** At most one book in so many ms. */
  duration: number;
  isActive: boolean;
}

/** A pair's book, as deep as an order of this value needs it. */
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
  // The book that was asked for before tells nothing of the deeper one.
  if (book && isShallow && book.limit >= limit && limit < MOST_LEVELS) {
    ask({ question, limit: Math.min(MOST_LEVELS, limit + step) });
  }
  return book;
}
