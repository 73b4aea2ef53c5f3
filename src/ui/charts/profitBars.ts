/** Profit from `timestamp` (seconds since 1970) until the time of the next point. */
export interface ProfitPoint {
  timestamp: number;
  pnl: number;
}

interface Box {
  width: number;
  height: number;
  /** Time at the right edge, in seconds. `span` is the length of time that the chart shows. */
  end: number;
  span: number;
  /** Length of time that one bar stands for, in seconds. */
  step: number;
}

/** Smallest number of bars that the width is divided for, as in a chart of 21 days: fewer bars don't get wider. */
const LEAST_SLOTS = 21;

/**
 * The lowest and highest value of the axis. Gains alone don't need an axis that begins at zero, and losses alone none
 * that ends there.
 */
export function boundsOf(values: readonly number[]): [low: number, high: number] {
  if (values.every((value) => value === 0)) return [0, 1];
  let [low, high] = [Math.min(...values), Math.max(...values)];
  const room = (high - low) / 2;
  if (low > 0) low = Math.max(0, low - room);
  else if (high < 0) high = Math.min(0, high + room);
  if (low === high) return low > 0 ? [0, high] : [low, 0];
  return [low, high];
}

/** Works out the bars of profits over time, measured from the upper left corner of the chart. */
export function drawBars(points: readonly ProfitPoint[], { width, height, end, span, step }: Box) {
  const [low, high] = boundsOf(points.map(({ pnl }) => pnl));
  const barWidth = Math.max(1, (2 * width) / (3 * Math.max(LEAST_SLOTS, span / step) - 1));
  const yOf = (value: number) => ((high - value) / (high - low)) * height;
  // Bars begin at the zero line. If the chart doesn't include zero, they begin at the edge nearest to it.
  const zero = Math.min(Math.max(yOf(0), 0), height);
  const bars = points.map(({ timestamp, pnl }) => {
    const x = ((timestamp - end + span) * width) / span;
    const y = yOf(pnl);
    return {
      x,
      left: Math.min(Math.max(0, x - barWidth / 4), width - barWidth),
      top: Math.min(y, zero),
      length: Math.abs(y - zero),
    };
  });
  return { bars, barWidth, zero, hasZero: low <= 0 && high >= 0, low, high };
}
