import { SafeDecimal } from '@/lib/common/SafeDecimal';

export interface ChartSlice {
  key: string;
  value: string;
  /** Colours at the beginning and end of the slice, which blend into each other. */
  color: readonly [string, string];
}

interface Angles {
  padAngle?: number;
  startAngle?: number;
  endAngle?: number;
}

const ROUND = 2 * Math.PI;

/** Begin and length of each slice, as parts of the full circle. Slices without a value aren't drawn. */
export function slicesOf(data: readonly ChartSlice[], { padAngle = 0, startAngle = 0, endAngle = ROUND }: Angles) {
  const values = data.map(({ key, value }) => ({ key, value: SafeDecimal.max(value, 0) }));
  const total = SafeDecimal.sum(values.map(({ value }) => value));
  const parts = values.filter(({ value }) => value.gt(0));
  const whole = Math.min(Math.abs(endAngle - startAngle) / ROUND, 1);
  // A single slice has no neighbour, so it needs no gap.
  const gap = parts.length > 1 ? padAngle / ROUND : 0;
  let end = 0;
  const slices = parts.map(({ key, value }) => {
    const share = value.div(total).toNumber() * whole;
    end += share;
    return { key, begin: end - share + gap / 2, length: Math.max(share - gap, 0) };
  });
  return { slices, turn: (startAngle * 360) / ROUND, isReversed: endAngle < startAngle };
}
