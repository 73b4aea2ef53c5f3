/** Durations in milliseconds, as the app counts time. */
export const SECOND = 1000;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
export const WEEK = 7 * DAY;

/** Durations in seconds, as some services count time. */
export const MINUTE_IN_SECONDS = MINUTE / SECOND;
export const HOUR_IN_SECONDS = HOUR / SECOND;
export const DAY_IN_SECONDS = DAY / SECOND;
export const WEEK_IN_SECONDS = WEEK / SECOND;
