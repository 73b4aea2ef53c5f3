import { number, type Reader, recordOf, text } from '../common/readers';

/** A price level of an order book, with sums over all levels from the best price to this one. */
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
  /** Price step into which levels are combined; absent for the market's own step. */
  precision?: string;
  limit: number;
  /** Largest quantity of a single level on either side. */
  maxQuantity: number;
  /** Total quantity of the larger side. */
  maxAccQuantity: number;
  bids: OrderBookLevel[];
  asks: OrderBookLevel[];
}

/**
 * Reads one side of an order book, whose levels are [price, quantity]. A missing side is empty. Nothing when there are
 * levels, but none can be read.
 */
const readSide: Reader<OrderBookLevel[]> = (sent) => {
  const side = sent ?? [];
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

/**
 * Fields in their order: exchange, pair (two coins), price step, levels on each side, bids, asks. An absent step means
 * the market's own.
 */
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
