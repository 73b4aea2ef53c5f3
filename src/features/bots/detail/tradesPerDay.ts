import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

/** Completed trades per day. A day that has only begun counts as a whole one. */
export function tradesPerDay(completed: number, start: number, end: number): string | undefined {
  if (!completed || !start) return undefined;
  const days = Math.max(1, Math.ceil((end - start) / DAY));
  return new SafeDecimal(completed).div(days).toDP(2).toString();
}
