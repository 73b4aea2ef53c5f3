/*
 * Checks two pure helpers of the tools: how large a video frame becomes, and which options a typed
 * text leaves.
 */
import { filterOptions } from './filterOptions';
import { frameSize } from './frameSize';

const screen = { width: 400, height: 800 };

it.each([
  ['a frame as wide as the screen', {}, { width: 400, height: 225 }],
  ['the given size', { width: 300, height: 200 }, { width: 300, height: 200 }],
  ['shares of the screen before sizes', { height: 200, heightPer: 0.5, widthPer: 0.9 }, { width: 360, height: 400 }],
])('a video takes %s', (_, params, expected) => {
  // Worked through for the 400 by 800 screen: no params give 400 × 9 / 16 = 225 in height; shares
  // give 400 × 0.9 = 360 and 800 × 0.5 = 400, and the height of 200 is ignored.
  expect(frameSize(screen, params)).toEqual(expected);
});

it('finds options by the beginning of their label', () => {
  const options = ['BTC', 'bnb', 'abc'].map((label) => ({ label }));
  expect(filterOptions(options, 'b').map(({ label }) => label)).toEqual(['BTC', 'bnb']);
  expect(filterOptions(options, '')).toHaveLength(3);
});
