/*
 * Builds the flat colour object of one theme from the palettes and a few constants. `ZorvikTheme`
 * takes the light or dark half of each palette, lets `movementColors` decide which colour stands
 * for a rise and which for a fall, and spreads all groups into one object. The theme's name and
 * the `reversed` flag are kept in it, so a caller can tell which theme it holds and ask for the
 * next one.
 */
import { isZorvik } from '../constants/edition';
import { NAMED_COLORS, OTHER_EDITION_COLORS, PAIRED_COLORS, PAIRED_EXCEPTIONS, SEMANTIC_COLORS } from './palettes';

/**
 * The constant and the type share one name: `ThemeName.light` is a value, while `ThemeName` as a
 * type is `'light' | 'dark'`.
 */
export const ThemeName = { light: 'light', dark: 'dark' } as const;
export type ThemeName = (typeof ThemeName)[keyof typeof ThemeName];

// Except for the gradient, each colour can be read in a ticker row on the background of its own theme: the contrast is
// at least 4.5 to 1.
export const TICKER_COLOR_GREEN = '#00875A';
export const TICKER_COLOR_RED = '#DC2F3D';
export const TICKER_COLOR_GREEN_DARK = '#12C784';
export const TICKER_COLOR_RED_DARK = '#F6535F';
export const TICKER_GRADIENT_COLOR_RED_START = '#FF6A5B';
export const TICKER_GRADIENT_COLOR_RED_END = '#EF534F';

type PairedColor = (typeof PAIRED_COLORS)[number];
type MovementColor =
  | 'colorIncrease'
  | 'colorDecrease'
  | 'c_increase_1'
  | 'c_decrease_1'
  | 'c_increase_2'
  | 'c_decrease_2'
  | 'increase'
  | 'decrease'
  | 'colorIncreaseGradientStart'
  | 'colorIncreaseGradientEnd'
  | 'colorDecreaseGradientStart'
  | 'colorDecreaseGradientEnd';

export type ThemeColor =
  keyof typeof NAMED_COLORS | keyof typeof SEMANTIC_COLORS | PairedColor | MovementColor | 'zorvik' | 'warning';

export interface ThemeObject extends Record<ThemeColor, string> {
  name: ThemeName;
  isLight: boolean;
  isDark: boolean;
  dark: boolean;
  /** Whether rising prices are red, as some markets are used to. */
  reversed: boolean;
  styles: { assistantText: { fontSize: number; fontWeight: 'bold' | '500'; color: string } };
}

/**
 * Each entry is a pair with a fixed order: the light theme's colour first, the dark theme's
 * second.
 */
type ColorTable<K extends string> = Readonly<Record<K, readonly [string, string]>>;

function pick<K extends string>(table: ColorTable<K>, light: boolean): Record<K, string> {
  const entries = Object.entries<readonly [string, string]>(table).map(([key, [a, b]]) => [key, light ? a : b]);
  return Object.fromEntries(entries);
}

/**
 * An exception wins over the colours written in the key itself. `OTHER_EDITION_COLORS` is spread
 * last, so outside the Zorvik edition it also wins over `PAIRED_EXCEPTIONS` where both have a key.
 */
function pairedColors(light: boolean): Record<PairedColor, string> {
  const exceptions = isZorvik() ? PAIRED_EXCEPTIONS : { ...PAIRED_EXCEPTIONS, ...OTHER_EDITION_COLORS };
  const entries = PAIRED_COLORS.map((key) => {
    // The key carries its own colours: one of the form `c_FFFFFF_000000` gives `#FFFFFF` in the
    // light theme and `#000000` in the dark one. The part before the first underscore is ignored.
    // A key without two such parts needs an exception, or its colour becomes a string that is no
    // colour.
    const [, lightHex, darkHex] = key.split('_');
    const [a, b] = exceptions[key] ?? [`#${lightHex}`, `#${darkHex}`];
    return [key, light ? a : b];
  });
  return Object.fromEntries(entries);
}

/** Colours for rising and falling prices. The older names keep the light theme's colours in both themes. */
function movementColors(light: boolean, reversed: boolean): Record<MovementColor, string> {
  const [green, red] = [TICKER_COLOR_GREEN, TICKER_COLOR_RED];
  const [greenHere, redHere] = light ? [green, red] : [TICKER_COLOR_GREEN_DARK, TICKER_COLOR_RED_DARK];
  const greenGradient = ['#3ED4A5', '#37C3B0'] as const;
  const redGradient = [TICKER_GRADIENT_COLOR_RED_START, TICKER_GRADIENT_COLOR_RED_END] as const;
  // `reversed` swaps whole pairs, so solid colours and gradients turn together. In the dark theme
  // with `reversed`, `colorIncrease` is `#DC2F3D`, `increase` is `#F6535F` and the rising gradient
  // starts at `#FF6A5B`.
  const [up, down] = reversed ? [red, green] : [green, red];
  const [upHere, downHere] = reversed ? [redHere, greenHere] : [greenHere, redHere];
  const [upGradient, downGradient] = reversed ? [redGradient, greenGradient] : [greenGradient, redGradient];
  return {
    colorIncrease: up,
    colorDecrease: down,
    c_increase_1: up,
    c_decrease_1: down,
    c_increase_2: upHere,
    c_decrease_2: downHere,
    increase: upHere,
    decrease: downHere,
    colorIncreaseGradientStart: upGradient[0],
    colorIncreaseGradientEnd: upGradient[1],
    colorDecreaseGradientStart: downGradient[0],
    colorDecreaseGradientEnd: downGradient[1],
  };
}

/** The app's colours for one theme. The object never changes: another theme is another object. */
export function ZorvikTheme(name: ThemeName, reversed: boolean, platform: string): ThemeObject {
  const light = name === ThemeName.light;
  const named = pick(NAMED_COLORS, light);
  // The order matters: where two groups have the same key, the later one wins, so movement colours
  // override the palettes and the fields from `name` on override every colour.
  return {
    zorvik: '#FF4F29',
    warning: light ? '#F04848' : '#D03939',
    ...named,
    ...pairedColors(light),
    ...pick(SEMANTIC_COLORS, light),
    ...movementColors(light, reversed),
    name: light ? ThemeName.light : ThemeName.dark,
    isLight: light,
    isDark: !light,
    dark: !light,
    reversed,
    styles: {
      assistantText: {
        fontSize: 18,
        fontWeight: platform === 'android' ? 'bold' : '500',
        color: named.c_AEB2BD_1,
      },
    },
  };
}
