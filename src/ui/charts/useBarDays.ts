import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { fromTo } from '@/lib/common/figures';
import { now } from '@/lib/common/serverTime';
import type { ProfitPoint } from './profitBars';

/**
 * Text with the days that a bar stands for. The date is taken from the middle of each day: after a change of the
 * clocks, a day would otherwise begin on the evening before.
 */
export function useBarDays(): (bar: Pick<ProfitPoint, 'timestamp'>, stepTime?: number) => string {
  const dates = useDateFormatter();
  return ({ timestamp }, stepTime = DAY_IN_SECONDS) => {
    const dateOf = (day: number) => dates.year_day((timestamp + (day + 0.5) * DAY_IN_SECONDS) * 1000);
    const begun = Math.floor((now() / 1000 - timestamp) / DAY_IN_SECONDS);
    const last = Math.min(stepTime / DAY_IN_SECONDS - 1, begun);
    return last > 0 ? fromTo(dateOf(0), dateOf(last)) : dateOf(0);
  };
}
