/** A day of the calendar, in whatever time zone the phone is. Months count from 1. */
export interface Day {
  year: number;
  month: number;
  day: number;
}

export function dayOf(time: number): Day {
  const date = new Date(time);
  return { year: date.getFullYear(), month: date.getMonth() + 1, day: date.getDate() };
}

/** Its first moment (ms). */
export const startOfDay = ({ year, month, day }: Day): number => new Date(year, month - 1, day).getTime();

/** Its last moment (ms). Days on which clocks change are longer or shorter. */
export const endOfDay = ({ year, month, day }: Day): number => new Date(year, month - 1, day + 1).getTime() - 1;

/** In the phone's own days: 0 today, 1 tomorrow. Those on which clocks change are longer or shorter. */
export const calendarDays = (time: number, from: number): number =>
  Math.round((startOfDay(dayOf(time)) - startOfDay(dayOf(from))) / 86_400_000);

const order = ({ year, month, day }: Day): number => (100 * year + month) * 100 + day;

const lastOfMonth = (year: number, month: number): number => new Date(year, month, 0).getDate();

/** The day itself, or the nearest that there is between two others. */
export function nearestDay({ year, month, day }: Day, first: Day, last: Day): Day {
  const real = { year, month, day: Math.min(day, lastOfMonth(year, month)) };
  if (order(real) < order(first)) return first;
  return order(real) > order(last) ? last : real;
}

const numbers = (from: number, to: number): number[] => Array.from({ length: to - from + 1 }, (_, step) => from + step);

const isIn = (one: Day, other: Day, ...parts: (keyof Day)[]): boolean =>
  parts.every((part) => one[part] === other[part]);

export const yearsOf = (first: Day, last: Day): number[] => numbers(first.year, last.year);

/** The months of a day's year that lie between two days. */
export const monthsOf = (day: Day, first: Day, last: Day): number[] =>
  numbers(isIn(day, first, 'year') ? first.month : 1, isIn(day, last, 'year') ? last.month : 12);

export const daysOf = (day: Day, first: Day, last: Day): number[] =>
  numbers(
    isIn(day, first, 'year', 'month') ? first.day : 1,
    isIn(day, last, 'year', 'month') ? last.day : lastOfMonth(day.year, day.month),
  );
