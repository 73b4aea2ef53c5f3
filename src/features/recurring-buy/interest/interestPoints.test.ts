/*
 * Checks that the total earned closes the line at the present moment, and that the creation time
 * matters only for an empty history, which gives two zero points.
 */
import { interestPoints } from './interestPoints';

const bot = { createdAt: 100, earned: 0.3 };

test('interest ends at what there is now, and is a flat line before the first', () => {
  const history = [
    { time_block: 200, profit: '0.1' },
    { time_block: 300, profit: '0.2' },
  ];
  expect(interestPoints(history, bot, 400)).toEqual([
    { x: 200, y: 0.1 },
    { x: 300, y: 0.2 },
    { x: 400, y: 0.3 },
  ]);
  expect(interestPoints([], { ...bot, earned: 0 }, 400)).toEqual([
    { x: 100, y: 0 },
    { x: 400, y: 0 },
  ]);
});
