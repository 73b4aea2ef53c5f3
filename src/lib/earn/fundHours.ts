import { DAY } from '@/lib/common/durations';

// The fund and staking count days in UTC, wherever the user is.

/** Milliseconds before and after midnight in which the fund settles. */
const SETTLING = 900_000;

export const midnightBefore = (time: number): number => time - (time % DAY);

/**
 * Midnight after a time: coins that were put in by then begin to earn, and coins that earn already get their interest.
 */
export const midnightAfter = (time: number): number => midnightBefore(time) + DAY;

/** Whether the fund is settling, and takes no orders. */
export function isFundClosed(time: number): boolean {
  const sinceMidnight = time % DAY;
  return sinceMidnight < SETTLING || sinceMidnight > DAY - SETTLING;
}

/** Hours in which the fund is closed now, or will be next. */
export function closedHours(time: number): { from: number; until: number } {
  const midnight = midnightAfter(time - SETTLING);
  return { from: midnight - SETTLING, until: midnight + SETTLING };
}
