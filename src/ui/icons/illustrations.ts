import type { ThemeColor } from '@/core/theme/ZorvikTheme';
import { box, circle } from './shapes';

interface Shape {
  d: string;
  fill?: ThemeColor | `#${string}`;
  line?: ThemeColor | `#${string}`;
  width?: number;
  /** Cuts the ends of the lines off flat, so that the next line can begin there. */
  flat?: boolean;
}

export interface IllustrationData {
  grid: number;
  shapes: readonly Shape[];
}

const table = {
  /** An empty list: a sheet of paper, and a magnifying glass that finds nothing on it. */
  listEmpty: {
    grid: 120,
    shapes: [
      { d: circle(58, 60, 46), fill: 'divider' },
      { d: box(40, 24, 48, 60, 7), fill: 'secondarySub' },
      { d: box(32, 32, 48, 60, 7), fill: 'dialog', line: 'secondarySub', width: 2 },
      { d: 'M42 46h20M42 57h28M42 68h14', line: 'secondarySub', width: 3.5 },
      { d: circle(78, 78, 13), fill: 'dialog', line: 'primary', width: 3.5 },
      { d: 'M88 88l9 9', line: 'primary', width: 5 },
    ],
  },
  /** Figures or a chart without any data yet. */
  noData: {
    grid: 120,
    shapes: [
      { d: circle(60, 60, 46), fill: 'divider' },
      { d: box(28, 32, 64, 52, 7), fill: 'dialog', line: 'secondarySub', width: 2 },
      { d: `${box(40, 60, 8, 14, 2)}${box(56, 52, 8, 22, 2)}${box(72, 64, 8, 10, 2)}`, fill: 'secondarySub' },
      { d: 'M38 46h12', line: 'secondarySub', width: 3.5 },
      { d: circle(90, 34, 11), fill: 'primary' },
      { d: 'M85.5 34h9', line: '#FFFFFF', width: 3 },
    ],
  },
  /** A protected account: a shield with a tick. */
  guarded: {
    grid: 120,
    shapes: [
      { d: circle(60, 60, 50), fill: 'divider' },
      { d: 'M60 26l28 10.5v21c0 17-11.5 29-28 35.5-16.5-6.5-28-18.5-28-35.5v-21z', fill: 'green' },
      { d: 'M47.5 58.5l9 9 17-18', line: '#FFFFFF', width: 5.5 },
    ],
  },
  /** A closed account: a person, and a cross. */
  accountClosed: {
    grid: 120,
    shapes: [
      { d: circle(60, 60, 50), fill: 'divider' },
      { d: circle(56, 46, 15), fill: 'secondarySub' },
      { d: 'M30 88c0-15 11-24 26-24s26 9 26 24z', fill: 'secondarySub' },
      { d: circle(82, 80, 15), fill: 'primary' },
      { d: 'M76.5 74.5l11 11M87.5 74.5l-11 11', line: '#FFFFFF', width: 3.5 },
    ],
  },
  /** An authenticator: an app that shows a new code every half a minute. */
  authenticator: {
    grid: 120,
    shapes: [
      { d: circle(60, 60, 50), fill: 'divider' },
      { d: box(38, 20, 44, 80, 8), fill: 'dialog', line: 'secondarySub', width: 2 },
      { d: 'M55 91h10', line: 'secondarySub', width: 3 },
      { d: circle(60, 44, 10), line: 'secondarySub', width: 3.5 },
      { d: 'M60 34a10 10 0 0 1 0 20', line: 'primary', width: 3.5 },
      { d: 'M46 70h.01M51.5 70h.01M57 70h.01M63 70h.01M68.5 70h.01M74 70h.01', line: 'accent', width: 4 },
    ],
  },
  /** The form in an authenticator that takes a name and a key: two fields, and a button below them. */
  authenticatorForm: {
    grid: 120,
    shapes: [
      { d: box(30, 4, 60, 112, 10), fill: 'dialog', line: 'secondarySub', width: 2 },
      { d: 'M39 17h24', line: 'accent', width: 3.5 },
      { d: box(38, 30, 44, 16, 4), line: 'secondarySub', width: 1.6 },
      { d: 'M43 38h20', line: 'accentSub', width: 3 },
      { d: box(38, 53, 44, 16, 4), line: 'primary', width: 1.6 },
      { d: 'M43 61h30', line: 'primary', width: 3 },
      { d: box(60, 80, 22, 12, 6), fill: 'primary' },
      { d: 'M66 86h10', line: '#FFFFFF', width: 2.5 },
    ],
  },
  /** Default picture of a coin, for those that the icon host has no picture of. */
  coin: {
    grid: 24,
    shapes: [
      { d: circle(12, 12, 12), fill: 'secondarySub' },
      { d: circle(12, 12, 8.2), line: 'dialog', width: 1.4 },
      { d: 'M12 8.2l3.8 3.8-3.8 3.8L8.2 12z', fill: 'dialog' },
    ],
  },
  apple: {
    grid: 24,
    shapes: [
      {
        d: 'M12 7.9c.9 0 2.3-1.1 4.1-1 1.7.1 3 .8 3.8 2-3.4 2.1-2.9 6.7.7 8-.7 1.9-2.4 5-4.5 5-1.4 0-2-.9-3.8-.9s-2.4.9-3.7.9C6 21.9 3.6 17.2 3.6 13.1 3.6 9.2 6 6.9 8.4 6.9c1.5 0 2.7 1 3.6 1zM15.6 2.2c.2 1.3-.3 2.5-1.1 3.4-.8.9-2 1.5-3.1 1.4-.2-1.2.4-2.5 1.1-3.3.8-.9 2.1-1.5 3.1-1.5z',
        fill: 'accent',
      },
    ],
  },
  google: {
    grid: 24,
    shapes: [
      { d: 'M17.65 6.35A8 8 0 0 0 5.07 8', line: '#EA4335', width: 3.8, flat: true },
      { d: 'M5.07 8a8 8 0 0 0 0 8', line: '#FBBC05', width: 3.8, flat: true },
      { d: 'M5.07 16a8 8 0 0 0 12.07 2.13', line: '#34A853', width: 3.8, flat: true },
      { d: 'M17.14 18.13A8 8 0 0 0 20 12H12', line: '#4285F4', width: 3.8, flat: true },
    ],
  },
} satisfies Record<string, IllustrationData>;

export type IllustrationName = keyof typeof table;

export const illustrations: Readonly<Record<IllustrationName, IllustrationData>> = table;
