/*
 * Pins down when a price counts as near a stop: with a stop at 100, a distance of 1.99 does and 2
 * doesn't, from below for a take-profit and from above for a stop-loss. A stop that is undefined
 * or 0 is near nothing.
 */
import { nearStops } from './askToResume';

it.each([
  [98, 100, undefined, []],
  [98.01, 100, undefined, ['stop-profit']],
  [102, undefined, 100, []],
  [101.99, undefined, 100, ['stop-loss']],
  [100, 101, 99, ['stop-profit', 'stop-loss']],
  [100, undefined, 0, []],
])('at %s, with a take-profit at %s and a stop-loss at %s', (latest, profit, loss, near) => {
  expect(nearStops(latest, { 'stop-profit': profit, 'stop-loss': loss })).toEqual(near);
});
