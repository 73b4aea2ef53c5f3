/*
 * Checks the date texts, the split of durations and the conversion of hours between zones.
 * Expected values are built from the machine's own clock, so the tests hold in whatever time zone
 * they run.
 */
import { DateFormatter } from './DateFormatter';

test('dates read in the order of their type, by the clock of the phone', () => {
  // Months count from 0, so 2 is March.
  const time = new Date(2026, 2, 5, 14, 5, 9).getTime();
  const [mdy, ymd] = [new DateFormatter('mdy'), new DateFormatter('ymd')];
  expect([mdy.year_second(time), ymd.year_second(time)]).toEqual(['03/05/2026 14:05:09', '2026-03-05 14:05:09']);
  expect([mdy.month_minute(time), ymd.month_minute(time)]).toEqual(['03/05 14:05', '03-05 14:05']);
});

test('a time has its date unless it is today', () => {
  const lastMinute = new Date().setHours(23, 59, 0, 0);
  const mdy = new DateFormatter('mdy');
  // One minute after 23:59 is already tomorrow, so the date must appear.
  const midnight = lastMinute + 60_000;
  expect([lastMinute, midnight].map((time) => mdy.today_minute(time))).toEqual(['23:59', mdy.year_minute(midnight)]);
});

test.each([
  [((2 * 24 + 3) * 60 + 4) * 60_000 + 5999, [2, 3, 4, 5]],
  [-1, [0, 0, 0, 0]],
])('a duration of %i ms in days, hours, minutes and seconds', (duration, parts) => {
  expect(Object.values(DateFormatter.getFormatTimeLasting(duration))).toEqual(parts);
});

test("an hour elsewhere in the world is told by the phone's clock", () => {
  // 12:00 in UTC+8 is 04:00 UTC.
  const noon = new Date();
  noon.setUTCHours(4, 0, 0, 0);
  // The minutes matter in zones that are off by half an hour.
  expect(DateFormatter.getLocalHourAndZone(12, 8).localHour).toBe(noon.getHours() + noon.getMinutes() / 60);
});
