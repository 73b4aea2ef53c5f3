import { swing } from './noise';

/** Days between two fixed points of the path. */
const SPAN = 4096;
/** Day of the path on which the exchange's first day lies: there are years of history before it. */
const FIRST_DAY = 3000;

/**
 * Logarithm of a coin's price at the start of each day: 0 on day 0, and from there a random walk with the given daily
 * step. Any day can be asked for by itself.
 */
export function trend(seed: number, dailyStep: number): (day: number) => number {
  const start = level(seed, dailyStep, FIRST_DAY);
  return (day) => level(seed, dailyStep, day + FIRST_DAY) - start;
}

/**
 * Finds the path's height on a day: halves the way to it again and again, and moves each middle a little off the line.
 */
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

/** Height of a fixed point. These lie closer together than on a free walk, so that no coin runs off over the years. */
function anchor(seed: number, dailyStep: number, day: number): number {
  return swing(seed, day) * dailyStep * Math.sqrt(SPAN) * 0.3;
}
