import type { Market } from './markets';
import { noise, seedOf, swing } from './noise';

/** Seconds. Every contract pays at the same times: 0, 8 and 16 o'clock UTC. */
const PERIOD = 8 * 3600;

/**
 * What the long side of a contract pays the short side at the end of each eight hours, as a fraction. Some coins pay more
 * than others, and now and then it is the short side that pays.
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
