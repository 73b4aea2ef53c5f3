export interface ChartPoint {
  x: number;
  y: number;
}

interface Box {
  width: number;
  height: number;
  /** Kept free above and below the line. */
  margin: number;
  /** Smaller changes than this don't fill the height. */
  leastSpan?: number;
}

/** From the least to the greatest value, or the span that is given around them. */
export function spanOf(values: readonly number[], leastSpan = 0): [low: number, high: number] {
  const [low, high] = [Math.min(...values), Math.max(...values)];
  const spare = Math.max(0, leastSpan - (high - low)) / 2;
  return [low - spare, high + spare];
}

/** The position of the point next to a place across the chart; the first of two that are equally near. */
export const nearestTo = (places: readonly Pick<ChartPoint, 'x'>[], at: number): number =>
  places.reduce((best, { x }, index) => (Math.abs(x - at) < Math.abs((places[best]?.x ?? 0) - at) ? index : best), 0);

/** A line as wide as its box, from the least to the greatest value; one that never changes runs through the middle. */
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
    /** The line closed along the bottom. */
    area: line && `${line}V${height}H${places[0]?.x.toFixed(1)}Z`,
    placeOf,
    /** The point above which a finger is. */
    nearest: (at: number): number => nearestTo(places, at),
  };
}
