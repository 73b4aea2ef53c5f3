/*
 * Checks side and position of a 160 by 200 menu on a 390 by 844 screen, including its shift away
 * from an edge.
 */
import { placePopover } from './placePopover';

const room = { x: 0, y: 0, width: 390, height: 844 };
const menu = { width: 160, height: 200 };

// At the right edge, left is 390 - 8 - 160 = 222. Below y 780 the menu would end at 1014, so it
// goes above: 780 - 4 - 200 = 576.
it.each([
  ['below its anchor', { x: 20, y: 100, width: 80, height: 30 }, 'below', { side: 'below', left: 20, top: 134 }],
  ['moved in from the right edge', { x: 320, y: 100, width: 60, height: 30 }, 'below', { side: 'below', left: 222 }],
  ['above when there is no room below', { x: 20, y: 780, width: 80, height: 30 }, 'below', { side: 'above', top: 576 }],
  ['below when there is no room above', { x: 20, y: 60, width: 80, height: 30 }, 'above', { side: 'below', top: 94 }],
] as const)('a popover stands %s', (_, anchor, placement, expected) => {
  expect(placePopover(anchor, menu, room, placement, 4)).toMatchObject(expected);
});

it('counts from the corner of the layer that holds it', () => {
  const lowered = { ...room, y: 40 };
  expect(placePopover({ x: 20, y: 100, width: 80, height: 30 }, menu, lowered, 'below', 4).top).toBe(94);
});
