const HOURS = 24;
const MINUTES = 60;

/** A time of day, in the phone's time zone. */
export interface TimeOfDay {
  hour: number;
  minute: number;
}

/** The next 24 hours of the clock, beginning with the coming one. */
export function comingHours(now: number): number[] {
  const next = new Date(now).getHours() + 1;
  return Array.from({ length: HOURS }, (_, hours) => (next + hours) % HOURS);
}

export const MINUTES_OF_HOUR: readonly number[] = Array.from({ length: MINUTES }, (_, minute) => minute);

/** Offset of the phone's time zone from UTC at that time, in hours: "-5" or "+5.5". */
export function zoneAt(time: number): string {
  const hours = -new Date(time).getTimezoneOffset() / 60;
  return hours < 0 ? String(hours) : `+${hours}`;
}
