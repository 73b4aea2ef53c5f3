import { DAY } from '@/lib/common/durations';

/** The day of the fund and of staking is the one in UTC, wherever people are. */
/** Before and after midnight it settles. */
const SETTLING = 900_000;

export const midnightBefore = (time: number): number => time - (time % DAY);

/** When coins that were put in by now begin to earn, and when those that earn are paid for next. */
export const midnightAfter = (time: number): number => midnightBefore(time) + DAY;

/** Whether the fund settles, and takes no orders. */
export function isFundClosed(time: number): boolean {
  const sinceMidnight = time % DAY;
  return sinceMidnight < SETTLING || sinceMidnight > DAY - SETTLING;
}

/** The time for which the fund is closed now, or will be next. */
export function closedHours(time: number): { from: number; until: number } {
  const midnight = midnightAfter(time - SETTLING);
  return { from: midnight - SETTLING, until: midnight + SETTLING };
}
