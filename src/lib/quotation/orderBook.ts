import { number, type Reader, recordOf, text } from '../common/readers';

/** One price of a side of the book, with sums over all prices from the best one to it. */
export interface OrderBookLevel {
  index: number;
  price: number;
  quantity: number;
  /** Price times quantity. */
  volume: number;
  accQuantity: number;
  accVolume: number;
}

export interface OrderBookRecord {
  exchange: string;
  base: string;
  quote: string;
  /** The price step that levels are joined to; absent for the market's own. */
  precision?: string;
  limit: number;
  /** The largest quantity of one level on either side. */
  maxQuantity: number;
  /** The larger total quantity of the two sides. */
  maxAccQuantity: number;
  bids: OrderBookLevel[];
  asks: OrderBookLevel[];
}

/** Levels come as [price, quantity]. Nothing when there are some, but none that can be read. */
const readSide: Reader<OrderBookLevel[]> = (side) => {
  if (!Array.isArray(side)) return undefined;
  const levels: OrderBookLevel[] = [];
  let accQuantity = 0;
  let accVolume = 0;
  for (const level of side) {
    const [price, quantity] = Array.isArray(level) ? level.map(number) : [];
    if (price === undefined || quantity === undefined) continue;
    const volume = price * quantity;
    accQuantity += quantity;
    accVolume += volume;
    levels.push({ index: levels.length, price, quantity, volume, accQuantity, accVolume });
  }
  return levels.length > 0 || side.length === 0 ? levels : undefined;
};

/** Exchange, pair, price step, levels a side, bids and asks. No step is the market's own one. */
const fields = { e: text, b: text, q: text, p: text, l: number, d: readSide, a: readSide };
const wireBook = recordOf(fields, 'e', 'b', 'q', 'l', 'd', 'a');

export const readOrderBook: Reader<OrderBookRecord> = (wire) => {
  const book = wireBook(wire);
  if (!book) return undefined;
  const { e, b, q, p, l, d: bids, a: asks } = book;
  let maxQuantity = 0;
  for (const side of [bids, asks]) {
    for (const { quantity } of side) if (quantity > maxQuantity) maxQuantity = quantity;
  }
  const maxAccQuantity = Math.max(bids.at(-1)?.accQuantity ?? 0, asks.at(-1)?.accQuantity ?? 0);
  return { exchange: e, base: b, quote: q, precision: p, limit: l, maxQuantity, maxAccQuantity, bids, asks };
};
