import type { WireStatisticPoint } from '@/lib/trade/wireCopyTrade';

export interface ReturnPoint {
  x: number;
  /** The return until then, in percent. */
  y: number;
}

/** Charts take numbers: nobody reads money off them. */
export function returnPoints(history: readonly WireStatisticPoint[]): readonly ReturnPoint[] {
  return history.map(({ timestamp, balance, investment }) => {
    const invested = Number(investment);
    return { x: Number(timestamp), y: invested > 0 ? ((Number(balance) - invested) / invested) * 100 : 0 };
  });
}
