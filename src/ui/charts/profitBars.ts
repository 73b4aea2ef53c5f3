/** What was gained from a time (seconds since the epoch) until the next one. */
export interface ProfitPoint {
  timestamp: number;
  pnl: number;
}

interface Box {
  width: number;
  height: number;
  /** The time at the right edge and the time across the chart, in seconds. */
  end: number;
  span: number;
  /** The time that one bar stands for. */
  step: number;
}

/** Few bars aren't drawn wider than three weeks of days. */
const LEAST_SLOTS = 21;

/** From where to where the values reach. Gains alone needn't begin at zero, and losses alone needn't end there. */
export function boundsOf(values: readonly number[]): [low: number, high: number] {
  if (values.every((value) => value === 0)) return [0, 1];
  let [low, high] = [Math.min(...values), Math.max(...values)];
  const room = (high - low) / 2;
  if (low > 0) low = Math.max(0, low - room);
  else if (high < 0) high = Math.min(0, high + room);
  if (low === high) return low > 0 ? [0, high] : [low, 0];
  return [low, high];
}

/** The bars of profits over time, measured from the upper left corner of the chart. */
export function drawBars(points: readonly ProfitPoint[], { width, height, end, span, step }: Box) {
  const [low, high] = boundsOf(points.map(({ pnl }) => pnl));
  const barWidth = Math.max(1, (2 * width) / (3 * Math.max(LEAST_SLOTS, span / step) - 1));
  const yOf = (value: number) => ((high - value) / (high - low)) * height;
  // Bars stand on the zero line or hang from it, or do so at the edge that is next to it.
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
