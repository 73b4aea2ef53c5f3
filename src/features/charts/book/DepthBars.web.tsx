import { type DepthBarsProps, ROW_HEIGHT, TIME } from './depthBarProps';

const still = { position: 'absolute', inset: 0, transition: `clip-path ${TIME}ms linear` } as const;

/** Outline of the bars of one side: a step for each level, as far from the middle of the book as the level's share. */
function outline(shares: readonly number[], isBid: boolean): string {
  const from = (share: number) => `${(100 * (isBid ? 1 - share : share)).toFixed(1)}%`;
  const steps = shares.flatMap((share, row) => [
    `${from(share)} ${row * ROW_HEIGHT}px`,
    `${from(share)} ${(row + 1) * ROW_HEIGHT}px`,
  ]);
  return `polygon(${[`${from(0)} 0`, ...steps, `${from(0)} ${shares.length * ROW_HEIGHT}px`].join()})`;
}

/**
 * Bars behind the levels of one side of the order book. They grow out of its middle. All are one surface that the
 * browser cuts out: with an animation for each bar, their many end events would keep the scripts busy.
 */
export const DepthBars = ({ shares, color, isBid }: DepthBarsProps) => (
  <div style={{ ...still, backgroundColor: color, clipPath: outline(shares, isBid) }} />
);
