/*
 * Checks the plain arithmetic behind the stops of a sheet, without rendering one.
 */
import { nextStop, stopHeights } from './sheetStops';

test('stops are points or shares of the screen, and leave room above', () => {
  // The room of 760 less the gap of 8 caps every height at 752, which both "100%" (800) and 2000
  // exceed.
  expect(stopHeights([300, '50%', '100%', 2000], 800, 760)).toEqual([300, 400, 752, 752]);
});

// The screen is 800 high. The sheet can stop with its top at 500 (low) or at 200 (high).
test.each`
  from                       | top    | velocity | mayClose | next
  ${'a small drag down'}     | ${540} | ${0}     | ${true}  | ${0}
  ${'past the middle'}       | ${660} | ${0}     | ${true}  | ${-1}
  ${'a flick down'}          | ${540} | ${900}   | ${true}  | ${-1}
  ${'a flick that may not'}  | ${540} | ${900}   | ${false} | ${0}
  ${'a drag up'}             | ${340} | ${0}     | ${true}  | ${1}
  ${'a flick up'}            | ${480} | ${-900}  | ${true}  | ${1}
  ${'up, then flicked down'} | ${300} | ${800}   | ${true}  | ${0}
`('$from leads to stop $next', ({ top, velocity, mayClose, next }) => {
  // A flick from 540 at 900 aims at 540 + 900 × 0.2 = 720. That is 80 from the floor but 220 from
  // the low stop, so the sheet closes if it may.
  expect(nextStop(top, velocity, [500, 200], 800, mayClose)).toBe(next);
});
