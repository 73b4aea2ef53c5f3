export interface ChartPoint {
  x: number;
  y: number;
}

interface Box {
  width: number;
  height: number;
  /** Free space above and below the line. */
  margin: number;
  /** Smallest range of values that fills the height, so that small changes look small. */
  leastSpan?: number;
}

/** The lowest and the highest value. If they are less than `leastSpan` apart, the range grows evenly on both sides. */
export function spanOf(values: readonly number[], leastSpan = 0): [low: number, high: number] {
  const [low, high] = [Math.min(...values), Math.max(...values)];
  const spare = Math.max(0, leastSpan - (high - low)) / 2;
  return [low - spare, high + spare];
}

/** Index of the point nearest to `at`, measured across the chart. Of two equally near points, the first. */
export const nearestTo = (places: readonly Pick<ChartPoint, 'x'>[], at: number): number =>
  places.reduce((best, { x }, index) => (Math.abs(x - at) < Math.abs((places[best]?.x ?? 0) - at) ? index : best), 0);

/**
 * Path of a line as wide as its box. It reaches from the lowest to the highest value; a line without changes runs
 * through the middle.
 */
export function drawLine<P extends ChartPoint>(points: readonly P[], { width, height, margin, leastSpan = 0 }: Box) {
  const xs = points.map(({ x }) => x);
  const ys = points.map(({ y }) => y);
  const [left, right] = [Math.min(...xs), Math.max(...xs)];
  const [low, high] = spanOf(ys, leastSpan);
  const placeOf = ({ x, y }: ChartPoint): ChartPoint => ({
    x: right > left ? ((x - left) / (right - left)) * width : width,
    y: margin + (high > low ? (high - y) / (high - low) : 0.5) * (height - 2 * margin),
  });
  const places = points.map(placeOf);
  const write = ({ x, y }: ChartPoint) => `${x.toFixed(1)},${y.toFixed(1)}`;
  const line = places.length > 0 ? `M${places.map(write).join('L')}` : '';
  return {
    line,
    /** Area under the line: the line's path, closed along the bottom. */
    area: line && `${line}V${height}H${places[0]?.x.toFixed(1)}Z`,
    placeOf,
    /** Index of the point nearest to a finger. */
    nearest: (at: number): number => nearestTo(places, at),
  };
}
