import type { Drawing } from './drawings';
import { box, circle, dot } from './shapes';

/** A part of a tab's picture that moves to its place when the tab is chosen. */
export interface MovingPart extends Drawing {
  /** Place, or share of the height, from which the part begins to move. */
  from?: { x?: number; y?: number; height?: number };
  /** When the part begins to move, as a share of the whole animation. */
  begin?: number;
  /** Height, on the grid of 24, that stays in place while the part grows around it. */
  ground?: number;
}

interface TabPicture {
  still: Drawing;
  chosen: readonly MovingPart[];
}

const solid = (path: string): Drawing => ({ fill: path, line: path });

const HOUSE = 'M4 10.8L12 4l8 6.8V18a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2z';
const DOOR = 'M12 16.3v-3.3';

const BARS = [box(4.2, 13, 3.2, 7, 1.2), box(10.4, 8.5, 3.2, 11.5, 1.2), box(16.6, 4, 3.2, 16, 1.2)];

const HEAD = box(4, 8, 16, 11.5, 3);
const AERIAL = `M12 8V4.5${dot(12, 4.2)}`;
const EYES = 'M9 12.7v1.6M15 12.7v1.6';

const COIN = circle(12, 12, 8.5);
const FORTH = 'M8 10.2h7.5l-2.2-2.2';
const BACK = 'M16 13.8H8.5l2.2 2.2';

const WALLET = box(3.5, 7.5, 17, 12, 2.5);
const CARD = 'M7 7.5l8.5-3.2a1.5 1.5 0 0 1 2 1.4v1.8';
const CLASP = dot(16.3, 13.5);

export const tabPictures = {
  zorvik: {
    still: { line: HOUSE + DOOR },
    chosen: [
      { ...solid(HOUSE), from: { y: 3 } },
      { mark: DOOR, from: { height: 0 }, begin: 0.4, ground: 16.3 },
    ],
  },
  market: {
    still: { line: BARS.join('') },
    chosen: BARS.map((bar, index) => ({ ...solid(bar), from: { height: 0.2 }, begin: index * 0.2, ground: 20 })),
  },
  trade: {
    still: { line: HEAD + AERIAL + EYES },
    chosen: [
      { line: AERIAL, from: { y: 4 }, begin: 0.2 },
      solid(HEAD),
      { mark: EYES, from: { height: 0.1 }, begin: 0.4, ground: 13.5 },
    ],
  },
  swap: {
    still: { line: COIN + FORTH + BACK },
    chosen: [solid(COIN), { mark: FORTH, from: { x: -4 } }, { mark: BACK, from: { x: 4 } }],
  },
  account: {
    still: { line: WALLET + CARD + CLASP },
    chosen: [{ line: CARD, from: { y: 5 }, begin: 0.1 }, solid(WALLET), { mark: CLASP }],
  },
} satisfies Record<string, TabPicture>;

export type TabIconName = keyof typeof tabPictures;
