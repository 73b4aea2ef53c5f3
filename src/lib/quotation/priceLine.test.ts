/*
 * Checks which points `thinned` keeps, using each point's index as its value.
 */
import { thinned } from './priceLine';

// At 31 points the step is 31/28, so rounding skips 5, 15 and 26.
test.each([
  [0, []],
  [30, Array.from({ length: 30 }, (_, place) => place)],
  [31, [0, 1, 2, 3, 4, 6, 7, 8, 9, 10, 11, 12, 13, 14, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 27, 28, 29, 30]],
])('of %i points a small line shows some at even distances, with both ends', (count, shown) => {
  expect(thinned(Array.from({ length: count }, (_, place) => place))).toEqual(shown);
});

test('a long history becomes about thirty points, each once', () => {
  // Steps of 169/28 give 28 places below 168, and the last point makes 29.
  const points = thinned(Array.from({ length: 169 }, (_, place) => place));
  expect(points.length).toBeGreaterThan(27);
  expect(points.length).toBeLessThan(32);
  expect(new Set(points).size).toBe(points.length);
  expect([points[0], points.at(-1)]).toEqual([0, 168]);
});
