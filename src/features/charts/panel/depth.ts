import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderBookLevel, OrderBookRecord } from '@/lib/quotation/orderBook';

/** A price (`x`), and the amount on offer from the best price to this one (`y`). */
export interface DepthEntry {
  x: number;
  y: number;
}

export interface Depth {
  /** Bids from the lowest price to the best. */
  bids: DepthEntry[];
  /** Asks from the best price to the highest. */
  asks: DepthEntry[];
  /** Difference between the best prices, in percent of the bid. */
  spread: string;
}

const entryOf = ({ price, accQuantity }: OrderBookLevel): DepthEntry => ({ x: price, y: accQuantity });

export function depthOf({ bids, asks }: Pick<OrderBookRecord, 'bids' | 'asks'>): Depth {
  const [bid, ask] = [bids[0]?.price ?? 0, asks[0]?.price ?? 0];
  const gap = new SafeDecimal(ask).sub(bid);
  const spread = bid > 0 && gap.gt(0) ? gap.div(bid).mul(100) : 0;
  return { bids: bids.map(entryOf).reverse(), asks: asks.map(entryOf), spread: percentText(spread) };
}

/**
 * Range of prices in a depth chart. Both sides are as wide as the wider one, so that the spread stands in the middle.
 */
export function depthRange({ bids, asks }: Pick<Depth, 'bids' | 'asks'>): [from: number, to: number] {
  const [low, bid] = [bids[0]?.x ?? asks[0]?.x ?? 0, bids.at(-1)?.x ?? asks[0]?.x ?? 0];
  const [ask, high] = [asks[0]?.x ?? bid, asks.at(-1)?.x ?? bid];
  const width = Math.max(bid - low, high - ask);
  return [bid - width, ask + width];
}
