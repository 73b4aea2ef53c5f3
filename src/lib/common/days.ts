/** A calendar day in the phone's time zone. Months count from 1. */
export interface Day {
  year: number;
  month: number;
  day: number;
}

export function dayOf(time: number): Day {
  const date = new Date(time);
  return { year: date.getFullYear(), month: date.getMonth() + 1, day: date.getDate() };
}

/** First millisecond of a day. */
export const startOfDay = ({ year, month, day }: Day): number => new Date(year, month - 1, day).getTime();

/** Last millisecond of a day. Days on which clocks change are longer or shorter. */
export const endOfDay = ({ year, month, day }: Day): number => new Date(year, month - 1, day + 1).getTime() - 1;

/**
 * Number of calendar days from `from` to `time`, in the phone's time zone: 0 for the same day, 1 for the next. Days on
 * which clocks change are longer or shorter.
 */
export const calendarDays = (time: number, from: number): number =>
  Math.round((startOfDay(dayOf(time)) - startOfDay(dayOf(from))) / 86_400_000);

const order = ({ year, month, day }: Day): number => (100 * year + month) * 100 + day;

const lastOfMonth = (year: number, month: number): number => new Date(year, month, 0).getDate();

/** The day itself if it exists between `first` and `last`, else the nearest one that does. */
export function nearestDay({ year, month, day }: Day, first: Day, last: Day): Day {
  const real = { year, month, day: Math.min(day, lastOfMonth(year, month)) };
  if (order(real) < order(first)) return first;
  return order(real) > order(last) ? last : real;
}

const numbers = (from: number, to: number): number[] => Array.from({ length: to - from + 1 }, (_, step) => from + step);

const isIn = (one: Day, other: Day, ...parts: (keyof Day)[]): boolean =>
  parts.every((part) => one[part] === other[part]);

export const yearsOf = (first: Day, last: Day): number[] => numbers(first.year, last.year);

/** Months in the year of `day` that lie between `first` and `last`. */
export const monthsOf = (day: Day, first: Day, last: Day): number[] =>
  numbers(isIn(day, first, 'year') ? first.month : 1, isIn(day, last, 'year') ? last.month : 12);

export const daysOf = (day: Day, first: Day, last: Day): number[] =>
  numbers(
    isIn(day, first, 'year', 'month') ? first.day : 1,
    isIn(day, last, 'year', 'month') ? last.day : lastOfMonth(day.year, day.month),
  );
