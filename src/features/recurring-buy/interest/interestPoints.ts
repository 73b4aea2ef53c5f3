import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { StakingPoint } from '@/lib/trade/api/gridOperations';
import { numberOf } from '@/lib/trade/orderModel/readWire';
import type { ChartPoint } from '@/ui/charts/LineChart';

interface Interest {
  createdAt: number;
  /** All rewards until now, in the staked coin. */
  earned: number;
}

/** Points of the chart of a bot's staking rewards until now: `x` in milliseconds, `y` in the staked coin. */
export function interestPoints(
  history: readonly Pick<StakingPoint, 'time_block' | 'profit'>[],
  { createdAt, earned }: Interest,
  now: number,
): ChartPoint[] {
  if (history.length === 0) {
    return [
      { x: createdAt, y: 0 },
      { x: now, y: 0 },
    ];
  }
  const points = history.map(({ time_block, profit }) => ({
    x: numberOf(time_block),
    y: new SafeDecimal(profit).toNumber(),
  }));
  return [...points, { x: now, y: earned }];
}
