/** Height of a sheet in points, or as a part of the screen, such as "50%". */
export type SnapPoint = number | `${number}%`;

/** Smallest free height above a sheet. */
export const GAP = 8;
/** Time for which a released sheet keeps its speed, in seconds. */
const RUN = 0.2;

/** Heights at which a sheet can stop, on a screen that is `whole` high and has `room` for the sheet. */
export const stopHeights = (points: readonly SnapPoint[], whole: number, room: number): number[] =>
  points.map((point) => {
    const height = typeof point === 'number' ? point : (whole * Number(point.slice(0, -1))) / 100;
    return Math.round(Math.max(0, Math.min(height, room - GAP)));
  });

/** How far a sheet follows a drag. One that can't be closed moves down only a little. */
export const giveWay = (distance: number, up: number, mayClose: boolean): number =>
  Math.max(-up, distance > 0 && !mayClose ? distance * 0.1 : distance);

/**
 * The next stop of a sheet that the finger released at `top` with `velocity` (points per second, down is positive).
 * Answers its index in `tops`, or -1 when the sheet closes.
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
