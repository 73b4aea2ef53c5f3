import type { ShareBackgroundImageType } from '../ShareData';

/** Landscape behind the texts of a picture. The higher the gain, the higher the sun; losses have a night. */
export interface Sky {
  /** Colours of the sky, from the top of the picture down to the horizon. */
  colors: readonly [string, string, string, string];
  /** Colour of the sun or moon. */
  light: string;
  glow: string;
  x: number;
  y: number;
  size: number;
  /** Number of rings around the sun or moon. */
  halos: number;
  stars: number;
  /** Colours of the hills, from the farthest to the nearest. */
  hills: readonly [string, string, string];
}

const DAWN_HILLS = ['#8E2C4A', '#4F1B3F', '#22102B'] as const;
const DAY_HILLS = ['#B03A3A', '#6A1F40', '#2A1130'] as const;
const NIGHT_HILLS = ['#1F3F66', '#142B4B', '#0B1830'] as const;

export const SKIES: Readonly<Record<ShareBackgroundImageType, Sky>> = {
  increase1: {
    colors: ['#170F2E', '#3C1A4D', '#A23552', '#FF7A45'],
    light: '#FFD08A',
    glow: '#FF8A3D',
    x: 262,
    y: 424,
    size: 44,
    halos: 1,
    stars: 14,
    hills: DAWN_HILLS,
  },
  increase2: {
    colors: ['#24103A', '#6A1F52', '#DB4A45', '#FFA24D'],
    light: '#FFE0A3',
    glow: '#FFA04A',
    x: 262,
    y: 386,
    size: 50,
    halos: 2,
    stars: 8,
    hills: DAY_HILLS,
  },
  increase3: {
    colors: ['#3A1145', '#A62A50', '#FF5A36', '#FFC25E'],
    light: '#FFF1C4',
    glow: '#FFD069',
    x: 262,
    y: 356,
    size: 56,
    halos: 3,
    stars: 0,
    hills: DAY_HILLS,
  },
  decrease1: {
    colors: ['#0B1126', '#142448', '#24507A', '#5B93AE'],
    light: '#F3F6FF',
    glow: '#9CC7E8',
    x: 270,
    y: 372,
    size: 26,
    halos: 2,
    stars: 26,
    hills: NIGHT_HILLS,
  },
  decrease2: {
    colors: ['#090E20', '#10203F', '#1D4268', '#3F7391'],
    light: '#E7EEFF',
    glow: '#86B4DA',
    x: 270,
    y: 392,
    size: 24,
    halos: 1,
    stars: 36,
    hills: NIGHT_HILLS,
  },
  decrease3: {
    colors: ['#070B1A', '#0C1933', '#163355', '#2B5674'],
    light: '#DCE6FF',
    glow: '#6F9CC4',
    x: 270,
    y: 412,
    size: 22,
    halos: 1,
    stars: 46,
    hills: NIGHT_HILLS,
  },
};
