import type { WireStatisticPoint } from '@/lib/trade/wireCopyTrade';

export interface ReturnPoint {
  x: number;
  /** Return from the bot's start until the point's time, in percent. */
  y: number;
}

/** Points of a return chart. They are plain numbers, since nobody reads exact money off a chart. */
export function returnPoints(history: readonly WireStatisticPoint[]): readonly ReturnPoint[] {
  return history.map(({ timestamp, balance, investment }) => {
    const invested = Number(investment);
    return { x: Number(timestamp), y: invested > 0 ? ((Number(balance) - invested) / invested) * 100 : 0 };
  });
}
