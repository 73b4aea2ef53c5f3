import { type Day, dayOf, endOfDay, startOfDay } from '@/lib/common/days';

export interface DayRange {
  start: Day;
  end: Day;
}

/** What an account has to tell of: between these times (ms). */
export interface Bounds {
  from: number;
  until: number;
}

export const RANGES = ['lastYear', 'thisYear', 'optionalTime'] as const;
export type RangeKey = (typeof RANGES)[number];

/** The years are those around a time (ms): today, or the day of a move. Nothing for days that people pick themselves. */
export function presetRange(key: RangeKey, at: number): DayRange | undefined {
  const end = dayOf(at);
  const startOf = (year: number): Day => ({ year, month: 1, day: 1 });
  if (key === 'thisYear') return { start: startOf(end.year), end };
  if (key !== 'lastYear') return undefined;
  return { start: startOf(end.year - 1), end: { year: end.year - 1, month: 12, day: 31 } };
}

/** The days that can be picked: from the beginning of the year before on. */
export function pickedBounds(at: number, { from, until }: Bounds): { first: Day; last: Day } {
  const first = startOfDay({ year: dayOf(at).year - 1, month: 1, day: 1 });
  return { first: dayOf(Math.max(first, from)), last: dayOf(until) };
}

export interface ExportTimes {
  start_time: number;
  end_time: number;
}

/** In seconds, with all of the last day. Nothing for days on which there was no account: a file of them would be wasted. */
export function exportTimes({ start, end }: DayRange, { from, until }: Bounds): ExportTimes | undefined {
  const first = Math.max(startOfDay(start), from);
  const last = Math.min(endOfDay(end), until);
  if (last < first) return undefined;
  return { start_time: Math.floor(first / 1000), end_time: Math.floor(last / 1000) };
}
