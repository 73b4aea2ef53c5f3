import type { Market } from './markets';
import { noise, seedOf, swing } from './noise';

/** Seconds between two fundings. Every contract has them at 0, 8 and 16 o'clock UTC. */
const PERIOD = 8 * 3600;

/**
 * Part of a position's value that the long side of a contract pays the short side at the end of each eight hours. Some
 * coins pay more than others, and now and then the rate is negative: then the short side pays.
 */
function fundingRate({ base, funding }: Market, period: number): number {
  if (funding.rate !== undefined) return funding.rate;
  const seed = seedOf(0, base.code);
  const usual = 0.00009 + 0.0002 * noise(seed, 0);
  return Math.round((usual + 0.00006 * swing(seed, period)) * 1e6) / 1e6;
}

export const isFundingTime = (now: number): boolean => now % PERIOD === 0;

export function lastFundingRate(market: Market, now: number): number {
  return fundingRate(market, Math.floor(now / PERIOD) - 1);
}

export function nextFundingRate(market: Market, now: number): number {
  return fundingRate(market, Math.floor(now / PERIOD));
}

/** Time of the next funding, in milliseconds since the epoch; `now` is in seconds. */
export function nextFundingTime(now: number): number {
  return (Math.floor(now / PERIOD) + 1) * PERIOD * 1000;
}

/** Average rate of a single funding over the last days. */
export function averageFundingRate(market: Market, now: number, days: number): number {
  const last = Math.floor(now / PERIOD) - 1;
  const rates = Array.from({ length: days * 3 }, (_, index) => fundingRate(market, last - index));
  return rates.reduce((sum, rate) => sum + rate, 0) / rates.length;
}
