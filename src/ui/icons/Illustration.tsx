/*
 * Draws a named picture by turning each of its shapes into one SVG path, in the order of the list,
 * so later shapes cover earlier ones. Each picture brings its own grid, which is scaled to `size`.
 */
import { memo } from 'react';
import { useTheme } from '@/core/theme/useTheme';
import type { ThemeColor } from '@/core/theme/ZorvikTheme';
import { type IllustrationName, illustrations } from './illustrations';
import { Path, Svg } from './svg';

/**
 * The type guard leaves only theme colour names for the lookup in `colorOf`.
 */
const isHex = (color: string): color is `#${string}` => color.startsWith('#');

/** A picture in several colours of the theme. One drawing serves the light and the dark theme. */
export const Illustration = memo(function Illustration({ name, size }: { name: IllustrationName; size: number }) {
  const theme = useTheme();
  // A missing colour stays undefined and isn't looked up in the theme.
  const colorOf = (color: ThemeColor | `#${string}` | undefined) =>
    color === undefined || isHex(color) ? color : theme[color];
  // The path `d` is also the React key, so it must be unique within a picture.
  const { grid, shapes } = illustrations[name];
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${grid} ${grid}`} fill="none">
      {shapes.map(({ d, fill, line, width, flat }) => (
        <Path
          key={d}
          d={d}
          fill={colorOf(fill)}
          stroke={colorOf(line)}
          strokeWidth={width}
          strokeLinecap={flat ? 'butt' : 'round'}
          strokeLinejoin="round"
        />
      ))}
    </Svg>
  );
});
