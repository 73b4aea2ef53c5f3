import { type Day, dayOf, endOfDay, startOfDay } from '@/lib/common/days';

export interface DayRange {
  start: Day;
  end: Day;
}

/** Times between which an account has transactions (ms). */
export interface Bounds {
  from: number;
  until: number;
}

export const RANGES = ['lastYear', 'thisYear', 'optionalTime'] as const;
export type RangeKey = (typeof RANGES)[number];

/**
 * First and last day of this year or last year, counted from a time (ms): today, or the day on which the account moved.
 * Nothing for days that the user picks.
 */
export function presetRange(key: RangeKey, at: number): DayRange | undefined {
  const end = dayOf(at);
  const startOf = (year: number): Day => ({ year, month: 1, day: 1 });
  if (key === 'thisYear') return { start: startOf(end.year), end };
  if (key !== 'lastYear') return undefined;
  return { start: startOf(end.year - 1), end: { year: end.year - 1, month: 12, day: 31 } };
}

/**
 * First and last day that the user can pick. The first is the beginning of the previous year, or `from` if that is
 * later.
 */
export function pickedBounds(at: number, { from, until }: Bounds): { first: Day; last: Day } {
  const first = startOfDay({ year: dayOf(at).year - 1, month: 1, day: 1 });
  return { first: dayOf(Math.max(first, from)), last: dayOf(until) };
}

export interface ExportTimes {
  start_time: number;
  end_time: number;
}

/**
 * Times for the request, in seconds, up to the end of the last day. Nothing if the account didn't exist on these days:
 * the file would be wasted.
 */
export function exportTimes({ start, end }: DayRange, { from, until }: Bounds): ExportTimes | undefined {
  const first = Math.max(startOfDay(start), from);
  const last = Math.min(endOfDay(end), until);
  if (last < first) return undefined;
  return { start_time: Math.floor(first / 1000), end_time: Math.floor(last / 1000) };
}
