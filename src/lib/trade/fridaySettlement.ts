import { HOUR, WEEK } from '@/lib/common/durations';
import { now } from '../common/serverTime';

/** Start of the first whole week of 1970, in milliseconds since the epoch: weeks begin on Sunday at 16:00 UTC. */
const FIRST_WEEK = 88 * HOUR;
/** Time from the start of a week to its settlement on Friday at 12:00 UTC. */
const TO_SETTLEMENT = 116 * HOUR;

/** Time at which the contracts of the week are settled. From Friday noon until Sunday that time lies in the past. */
export const computedThisWeekFridayTimestamp = (at = now()): number =>
  Math.floor((at - FIRST_WEEK) / WEEK) * WEEK + FIRST_WEEK + TO_SETTLEMENT;
