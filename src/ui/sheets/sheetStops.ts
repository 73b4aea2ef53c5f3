/** A height in points, or a share of the screen such as "50%". */
export type SnapPoint = number | `${number}%`;

/** How much of the screen stays free above a sheet. */
const GAP = 8;
/** A released sheet runs on for this long, in seconds. */
const RUN = 0.2;

/** The heights that a sheet can stand at on a screen that is `whole` high and has `room` for it. */
export const stopHeights = (points: readonly SnapPoint[], whole: number, room: number): number[] =>
  points.map((point) => {
    const height = typeof point === 'number' ? point : (whole * Number(point.slice(0, -1))) / 100;
    return Math.round(Math.max(0, Math.min(height, room - GAP)));
  });

/** A sheet that may not go down gives way only a little. */
export const giveWay = (distance: number, up: number, mayClose: boolean): number =>
  Math.max(-up, distance > 0 && !mayClose ? distance * 0.1 : distance);

/**
 * Where a sheet goes that the finger left at `top` with `velocity` (points per second, down is positive): the position
 * in `tops` of its next stop, or -1 for away.
 */
export function nextStop(top: number, velocity: number, tops: readonly number[], floor: number, mayClose: boolean) {
  const aim = top + velocity * RUN;
  const near = (position: number) => Math.abs(position - aim);
  const nearest = tops.reduce(
    (best, position, index) => (near(position) < near(tops[best] ?? floor) ? index : best),
    0,
  );
  return mayClose && near(floor) < near(tops[nearest] ?? floor) ? -1 : nearest;
}
