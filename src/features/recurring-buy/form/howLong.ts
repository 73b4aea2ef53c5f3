import type { DateFormatter } from '@/core/i18n/DateFormatter';
import { calendarDays } from '@/lib/common/days';
import { DAY } from '@/lib/common/durations';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';

interface PaidBuys {
  /** Number of buys that the balance pays for. */
  times: number;
  /** Time between two buys, in seconds. */
  interval: number;
  firstAt: number;
}

export interface HowLong extends Pick<PaidBuys, 'times'> {
  /** How long the balance lasts: "10 buys: until today, 17:44". */
  text: string;
  /** The balance runs out so soon that a user who goes to bed now wakes up without the money. */
  endsSoon: boolean;
}

/** Tells for how many buys a balance lasts, and when the last of them comes. */
export function howLong(
  { times, interval, firstAt }: PaidBuys,
  now: number,
  dates: DateFormatter,
  $st: TextLookup,
): HowLong {
  // A balance pays for no buy at all when other bots spend it first.
  if (times < 1) return { times, text: $st('copy_bot_enhanced_aip_buy_many_times_times', { times }), endsSoon: true };
  const lastAt = firstAt + (times - 1) * interval * 1000;
  const time = dates.hour_minute(lastAt);
  const days = calendarDays(lastAt, now);
  const end =
    days === 0
      ? $st('recurring_today', { time })
      : days === 1
        ? $st('recurring_tomorrow', { time })
        : dates.year_minute(lastAt);
  return { times, text: $st('recurring_buys_until', { times, end }), endsSoon: lastAt - now < DAY };
}
