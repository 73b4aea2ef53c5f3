import { swing } from './noise';

/** A path of this many days is laid between two fixed points, the next one between the next two. */
const SPAN = 4096;
/** Where the exchange's first day lies on the first path: with years of history behind it. */
const FIRST_DAY = 3000;

/**
 * Where a coin stands at the start of each day, as a logarithm: 0 on day 0, and from there a random walk with the
 * given daily step. Any day can be asked for by itself.
 */
export function trend(seed: number, dailyStep: number): (day: number) => number {
  const start = level(seed, dailyStep, FIRST_DAY);
  return (day) => level(seed, dailyStep, day + FIRST_DAY) - start;
}

/** Halves the way to the day again and again, and moves each middle a little off the line. */
function level(seed: number, dailyStep: number, day: number): number {
  let first = Math.floor(day / SPAN) * SPAN;
  let left = anchor(seed, dailyStep, first);
  let right = anchor(seed, dailyStep, first + SPAN);
  for (let span = SPAN / 2; span >= 1; span /= 2) {
    const middle = (left + right) / 2 + swing(seed, first + span) * dailyStep * Math.sqrt(span / 2);
    if (day >= first + span) {
      first += span;
      left = middle;
    } else {
      right = middle;
    }
  }
  return left;
}

/** Held closer together than a free walk would be, so that no coin runs off over the years. */
function anchor(seed: number, dailyStep: number, day: number): number {
  return swing(seed, day) * dailyStep * Math.sqrt(SPAN) * 0.3;
}
