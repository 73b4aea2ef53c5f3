/*
 * Checks the settlement time from four moments of a week; the last two lie one second apart,
 * around the change of weeks on Sunday at 16:00 UTC.
 */
import { computedThisWeekFridayTimestamp } from './fridaySettlement';

it.each([
  ['on Monday it lies ahead', '2024-05-13T00:00:00Z', '2024-05-17T12:00:00Z'],
  ['on Saturday it has been', '2024-05-18T09:00:00Z', '2024-05-17T12:00:00Z'],
  ['until Sunday afternoon', '2024-05-19T15:59:59Z', '2024-05-17T12:00:00Z'],
  ['when the next week begins', '2024-05-19T16:00:00Z', '2024-05-24T12:00:00Z'],
])('%s', (_, at, settlement) => {
  expect(new Date(computedThisWeekFridayTimestamp(Date.parse(at)))).toEqual(new Date(settlement));
});
