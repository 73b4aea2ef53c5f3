import { DAY_IN_SECONDS } from '@/lib/common/durations';
import type { Market } from './markets';

export interface Ticker {
  /** Latest price. All values are decimal texts, as on the wire. */
  readonly price: string;
  readonly high: string;
  readonly low: string;
  /** Change of the price in the last 24 hours, a fraction. */
  readonly change: string;
  readonly volume: string;
  readonly quoteVolume: string;
}

/** Prices and volume of a market in the last 24 hours, up to this second. */
export function tickerOf(market: Market, now: number): Ticker {
  const price = market.feed.price(now);
  const day = market.feed.candle(Math.max(now - DAY_IN_SECONDS, market.listedAt), now + 1);
  const { open, high, low, volume } = day ?? { open: price, high: price, low: price, volume: 0 };
  const usualPrice = (open + high + low + price) / 4 / 10 ** market.priceDecimals;
  return {
    price: priceText(market, price),
    high: priceText(market, high),
    low: priceText(market, low),
    change: (price / open - 1).toFixed(6),
    volume: volume.toFixed(market.amountDecimals),
    quoteVolume: (volume * usualPrice).toFixed(2),
  };
}

export function priceText({ priceDecimals }: Market, steps: number): string {
  return (steps / 10 ** priceDecimals).toFixed(priceDecimals);
}

export function amountText({ amountDecimals }: Market, steps: number): string {
  return (steps / 10 ** amountDecimals).toFixed(amountDecimals);
}
