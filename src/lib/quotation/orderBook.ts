import type { WireOrderBook } from './wire';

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
  limit: number | string;
  /** The largest quantity of one level on either side. */
  maxQuantity: number;
  /** The larger total quantity of the two sides. */
  maxAccQuantity: number;
  bids: OrderBookLevel[];
  asks: OrderBookLevel[];
}

function readSide(side: WireOrderBook['a']): OrderBookLevel[] {
  let accQuantity = 0;
  let accVolume = 0;
  return side.map(([priceText, quantityText], index) => {
    const price = Number(priceText);
    const quantity = Number(quantityText);
    const volume = price * quantity;
    accQuantity += quantity;
    accVolume += volume;
    return { index, price, quantity, volume, accQuantity, accVolume };
  });
}

export function readOrderBook({ e, b, q, p, l, d, a }: WireOrderBook): OrderBookRecord {
  const bids = readSide(d);
  const asks = readSide(a);
  const [lowestBid, highestAsk] = [bids.at(-1), asks.at(-1)];
  // A price or quantity that is no number makes all sums after it none either.
  if (Number.isNaN((lowestBid?.accVolume ?? 0) + (highestAsk?.accVolume ?? 0))) {
    throw new Error(`The order book of ${b}/${q} holds something that is no number`);
  }
  let maxQuantity = 0;
  for (const side of [bids, asks]) {
    for (const { quantity } of side) if (quantity > maxQuantity) maxQuantity = quantity;
  }
  const maxAccQuantity = Math.max(lowestBid?.accQuantity ?? 0, highestAsk?.accQuantity ?? 0);
  return { exchange: e, base: b, quote: q, precision: p, limit: l, maxQuantity, maxAccQuantity, bids, asks };
}
