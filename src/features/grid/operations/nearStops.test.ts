import { nearStops } from './GridV3RestartSheet';

it.each([
  [98, 100, undefined, [false, false]],
  [98.01, 100, undefined, [true, false]],
  [102, undefined, 100, [false, false]],
  [101.99, undefined, 100, [false, true]],
  [100, 101, 99, [true, true]],
  [100, undefined, 0, [false, false]],
])('at %s, with a take-profit at %s and a stop-loss at %s', (latest, trailing, stop, near) => {
  expect(Object.values(nearStops(latest, { trailing, stop }))).toEqual(near);
});
