/*
 * Paints the sky behind a poster as one SVG, from back to front: gradient, stars, glow, halos, the
 * light itself and the hills. `SKIES` supplies the colors, places and counts for each type, while
 * the shapes of hills and stars are the same for all. Because of `memo`, a new figure within the
 * same type doesn't draw it again.
 */
import { memo, useId } from 'react';
import { StyleSheet } from 'react-native';
import { Circle, Defs, LinearGradient, Path, RadialGradient, Stop, Svg } from '@/ui/icons/svg';
import type { ShareBackgroundImageType } from '../ShareData';
import { POSTER } from './size';
import { SKIES } from './skies';

/**
 * Stars depend on the width: their centers lie from 190 up to 4 before the right edge, and between
 * 62 and 232 in height.
 */
const { width, height } = POSTER;
/**
 * The sky's gradient ends at this height; below it, the last color simply continues behind the
 * hills.
 */
const HORIZON = 470;

/**
 * Ordered from the farthest to the nearest, as later paths cover earlier ones. The position in
 * this list also picks the color from `hills`, so both lists must keep the same order.
 */
const HILLS = [
  'M0 442C52 410 92 420 138 438S238 470 290 440S352 414 375 420V629H0Z',
  'M0 470C40 462 86 436 140 452S246 500 300 476S358 450 375 452V629H0Z',
  'M0 508C60 480 118 492 176 504S300 520 375 484V629H0Z',
];

const styles = StyleSheet.create({ sky: { position: 'absolute', top: 0, left: 0 } });

/** Place and size of a star. They are always the same, spread by the golden ratio where no small text stands. */
const starOf = (index: number) => ({
  cx: 190 + (((index + 1) * 0.618) % 1) * (width - 194),
  cy: 62 + (((index + 1) * 0.3819 + index * 0.071) % 1) * 170,
  r: 0.6 + ((index * 7) % 5) * 0.22,
  opacity: 0.25 + ((index * 3) % 5) * 0.12,
});

/** Background of the picture: a landscape whose light tells a gain from a loss before anybody reads the figure. */
export const PosterSky = memo(function PosterSky({ type }: { type: ShareBackgroundImageType }) {
  // Several posters can be mounted at once, so each needs gradient ids of its own. The id from
  // React can contain characters that would break a reference such as `url(#...)`, hence only word
  // characters are kept.
  const name = useId().replace(/\W/g, '');
  const { colors, light, glow, x, y, size, halos, stars, hills } = SKIES[type];
  // Halos lie 18 apart and fade outward: around a light of size 40 they have the radii 58, 76 and
  // 94, with opacities 0.34, 0.25 and 0.16. A fifth halo would fall below 0, so four is the limit.
  return (
    <Svg width={width} height={height} viewBox={`0 0 ${width} ${height}`} fill="none" style={styles.sky}>
      <Defs>
        <LinearGradient id={`sky${name}`} x1="0" y1="0" x2="0" y2={HORIZON} gradientUnits="userSpaceOnUse">
          <Stop offset="0" stopColor={colors[0]} />
          <Stop offset="0.42" stopColor={colors[1]} />
          <Stop offset="0.78" stopColor={colors[2]} />
          <Stop offset="1" stopColor={colors[3]} />
        </LinearGradient>
        <RadialGradient id={`glow${name}`} cx={x} cy={y} r={size * 4.2} gradientUnits="userSpaceOnUse">
          <Stop offset="0" stopColor={glow} stopOpacity="0.75" />
          <Stop offset="0.35" stopColor={glow} stopOpacity="0.28" />
          <Stop offset="1" stopColor={glow} stopOpacity="0" />
        </RadialGradient>
      </Defs>
      <Path d={`M0 0H${width}V${height}H0Z`} fill={`url(#sky${name})`} />
      {Array.from({ length: stars }, (_, index) => starOf(index)).map((star) => (
        <Circle key={star.cx} {...star} fill="#FFFFFF" />
      ))}
      <Circle cx={x} cy={y} r={size * 4.2} fill={`url(#glow${name})`} />
      {Array.from({ length: halos }, (_, index) => size + 18 * (index + 1)).map((r, index) => (
        <Circle key={r} cx={x} cy={y} r={r} stroke={light} strokeWidth={1} opacity={0.34 - index * 0.09} />
      ))}
      <Circle cx={x} cy={y} r={size} fill={light} />
      {HILLS.map((hill, index) => (
        <Path key={hill} d={hill} fill={hills[index]} />
      ))}
    </Svg>
  );
});
