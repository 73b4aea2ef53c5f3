/*
 * Checks that begun days count whole: 7 trades in 1.2 days give 3.5.
 */
import { tradesPerDay } from './tradesPerDay';

it.each([
  [7, 1.2, '3.5'],
  [3, 0.5, '3'],
  [1, 2.5, '0.33'],
  [0, 2, undefined],
])('%d trades in %d days are %s a day', (count, days, perDay) => {
  expect(tradesPerDay(count, 1, 1 + days * 86_400_000)).toBe(perDay);
});
