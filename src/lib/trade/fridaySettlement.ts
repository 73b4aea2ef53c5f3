import { HOUR, WEEK } from '@/lib/common/durations';
import { now } from '../common/serverTime';

/** A week begins on Sunday at 16:00 UTC. The first one after 1970 began. */
const FIRST_WEEK = 88 * HOUR;
/** From there to Friday at 12:00 UTC. */
const TO_SETTLEMENT = 116 * HOUR;

/** When the week's contracts are settled. From Friday noon until Sunday that lies in the past. */
export const computedThisWeekFridayTimestamp = (at = now()): number =>
  Math.floor((at - FIRST_WEEK) / WEEK) * WEEK + FIRST_WEEK + TO_SETTLEMENT;
