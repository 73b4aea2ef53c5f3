const HOURS = 24;
const MINUTES = 60;

/** By the phone's time zone. */
export interface TimeOfDay {
  hour: number;
  minute: number;
}

/** The hours of the next day, beginning with the one that comes next. */
export function comingHours(now: number): number[] {
  const next = new Date(now).getHours() + 1;
  return Array.from({ length: HOURS }, (_, hours) => (next + hours) % HOURS);
}

export const MINUTES_OF_HOUR: readonly number[] = Array.from({ length: MINUTES }, (_, minute) => minute);

/** "-5" or "+5.5": how far the phone's clock is from UTC at that time. */
export function zoneAt(time: number): string {
  const hours = -new Date(time).getTimezoneOffset() / 60;
  return hours < 0 ? String(hours) : `+${hours}`;
}
