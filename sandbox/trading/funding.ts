import type { Market } from './markets';
import { swing } from './noise';

const PERIOD = 8 * 3600;

/** What the long side of a contract pays the short side at the end of each eight hours, as a fraction. */
function fundingRate(market: Market, period: number): number {
  return Math.round((0.0001 + 0.00008 * swing(market.listedAt, period)) * 1e6) / 1e6;
}

export function lastFundingRate(market: Market, now: number): number {
  return fundingRate(market, Math.floor(now / PERIOD) - 1);
}

export function nextFundingRate(market: Market, now: number): number {
  return fundingRate(market, Math.floor(now / PERIOD));
}

/** Milliseconds since the epoch. */
export function nextFundingTime(now: number): number {
  return (Math.floor(now / PERIOD) + 1) * PERIOD * 1000;
}

/** The average of one period over the last days. */
export function averageFundingRate(market: Market, now: number, days: number): number {
  const last = Math.floor(now / PERIOD) - 1;
  const rates = Array.from({ length: days * 3 }, (_, index) => fundingRate(market, last - index));
  return rates.reduce((sum, rate) => sum + rate, 0) / rates.length;
}
