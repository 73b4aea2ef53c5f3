/*
 * Checks the number of periods and the outer edges of the first and the last one.
 */
import { registerPeriods } from './registerPeriods';

/**
 * A date and time without a zone is read as local time, just as registerPeriods builds its dates,
 * so the expectations hold in any time zone.
 */
const seconds = (text: string) => new Date(text).getTime() / 1000;

test.each([
  ['2025-02-14T12:00:00', '2023-06-30T23:59:59', '2025-01-01T00:00:00', '2025-03-31T23:59:59'],
  ['2025-11-30T12:00:00', '2024-03-31T23:59:59', '2025-10-01T00:00:00', '2025-12-31T23:59:59'],
])('on %s the eight quarters end with the current one', (today, firstEnd, lastStart, lastEnd) => {
  const periods = registerPeriods(new Date(today));
  expect(periods).toHaveLength(8);
  expect(periods[0]).toEqual({ startTimestamp: 0, endTimestamp: seconds(firstEnd) });
  expect(periods[7]).toEqual({ startTimestamp: seconds(lastStart), endTimestamp: seconds(lastEnd) });
});
