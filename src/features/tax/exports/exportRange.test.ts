/*
 * Checks how chosen days become request times and which days can be picked. The cases share a
 * fixed time, `NOW`, and pass it in explicitly, so the results don't depend on the day of the run.
 * Expected values are built in local time, like the days themselves.
 */
import { dayOf, daysOf, monthsOf, nearestDay } from '@/lib/common/days';
import { exportTimes, pickedBounds, presetRange } from './exportRange';

/**
 * Months count from 0 here, as in `Date`, but from 1 in a `Day`: `at(2026, 5, 15)` is 15 June, the
 * same day as month 6 in the objects below.
 */
const at = (...parts: [number, number, number, number?, number?, number?]) => new Date(...parts).getTime();
const seconds = (...parts: Parameters<typeof at>) => at(...parts) / 1000;
const NOW = at(2026, 5, 15, 14, 30);

test('last year has all of its last day, and this year ends now', () => {
  const bounds = { from: 0, until: NOW };
  const timesOf = (key: 'lastYear' | 'thisYear') => exportTimes(presetRange(key, NOW) ?? ({} as never), bounds);
  expect(timesOf('lastYear')).toEqual({ start_time: seconds(2025, 0, 1), end_time: seconds(2025, 11, 31, 23, 59, 59) });
  expect(timesOf('thisYear')).toEqual({ start_time: seconds(2026, 0, 1), end_time: seconds(2026, 5, 15, 14, 30) });
});

// Both files use the moment of the move as a limit, one as its start and the other as its end.
// Thus one range over the whole year is cut at 8:00 on 10 March in both.
test('an account that moved has two files without a gap, and no file is made of nothing', () => {
  const moved = at(2026, 2, 10, 8);
  const [present, earlier] = [
    { from: moved, until: NOW },
    { from: 0, until: moved },
  ];
  const thisYear = { start: { year: 2026, month: 1, day: 1 }, end: dayOf(NOW) };
  expect(exportTimes(thisYear, present)?.start_time).toBe(moved / 1000);
  expect(exportTimes(thisYear, earlier)?.end_time).toBe(moved / 1000);
  // Last year ends on 31 December 2025, before the move, so the cut range would end before it
  // starts and there is nothing to request.
  expect(exportTimes(presetRange('lastYear', NOW) ?? ({} as never), present)).toBeUndefined();
  // Counted from the move in 2026, the previous year is 2025, so `from` at 0 is replaced by 1
  // January 2025.
  expect(pickedBounds(moved, earlier)).toEqual({ first: { year: 2025, month: 1, day: 1 }, last: dayOf(moved) });
  expect(pickedBounds(NOW, present)).toEqual({ first: dayOf(moved), last: dayOf(NOW) });
});

test('only days that there are can be picked', () => {
  const [first, last] = [
    { year: 2025, month: 1, day: 1 },
    { year: 2026, month: 6, day: 15 },
  ];
  expect(nearestDay({ year: 2025, month: 2, day: 31 }, first, last)).toEqual({ year: 2025, month: 2, day: 28 });
  // A day beyond the limits becomes the limit itself, whereas 31 February above is cut to the
  // length of its month.
  expect(nearestDay({ year: 2026, month: 12, day: 24 }, first, last)).toEqual(last);
  expect(monthsOf({ year: 2026, month: 1, day: 1 }, first, last)).toEqual([1, 2, 3, 4, 5, 6]);
  // June 2026 stops at the last day allowed, the 15th, while June 2025 lies fully within the
  // limits and has all 30 days.
  expect(daysOf({ year: 2026, month: 6, day: 1 }, first, last)).toHaveLength(15);
  expect(daysOf({ year: 2025, month: 6, day: 1 }, first, last)).toHaveLength(30);
});
