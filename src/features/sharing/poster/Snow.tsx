import { StyleSheet } from 'react-native';
import { Circle, Path, Svg } from '@/ui/icons/svg';
import { POSTER } from './size';

const { width, height } = POSTER;
const FLAKES = 34;

const styles = StyleSheet.create({ snow: { position: 'absolute', top: 0, left: 0 } });

/**
 * Place and size of a snowflake. They are always the same, spread by the golden ratio where no small text stands. Near
 * flakes are larger.
 */
const flakeOf = (index: number) => ({
  cx: 240 + (((index + 1) * 0.618) % 1) * (width - 244),
  cy: 62 + (((index + 1) * 0.3819 + index * 0.071) % 1) * 360,
  r: 1.2 + ((index * 7) % 5) * 0.5,
  opacity: 0.3 + ((index * 3) % 5) * 0.12,
});

const TREES = [
  { x: 296, y: 452, size: 1 },
  { x: 338, y: 446, size: 1.35 },
  { x: 30, y: 448, size: 0.9 },
];

const tree = ({ x, y, size }: (typeof TREES)[number]): string =>
  [0, 13, 26]
    .map((down, row) => {
      const half = (9 + 5 * row) * size;
      const top = y - (52 - down) * size;
      return `M${x} ${top}L${x + half} ${top + 24 * size}H${x - half}Z`;
    })
    .join('');

/** Snow over the landscape, behind the texts. */
export const Snow = () => (
  <Svg width={width} height={height} viewBox={`0 0 ${width} ${height}`} fill="none" style={styles.snow}>
    {TREES.map((each) => (
      <Path key={each.x} d={tree(each)} fill="#16392F" />
    ))}
    <Path d="M0 452C60 432 118 448 176 456S300 462 375 440V530C300 552 118 506 0 528Z" fill="#F4F7FF" opacity={0.92} />
    {Array.from({ length: FLAKES }, (_, index) => flakeOf(index)).map((flake) => (
      <Circle key={flake.cx} {...flake} fill="#FFFFFF" />
    ))}
  </Svg>
);
