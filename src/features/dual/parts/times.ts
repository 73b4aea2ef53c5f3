import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useEverySecond } from '@/core/useSecondsLeft';
import { DAY, HOUR, MINUTE } from '@/lib/common/durations';
import { now } from '@/lib/common/serverTime';

/** Time left in at most two units, days and hours or hours and minutes: nobody needs minutes while days are left. */
export function timeLeft(ms: number): { days: number; hours: number; minutes: number } {
  const left = Math.max(0, ms);
  const days = Math.floor(left / DAY);
  const hours = Math.floor((left % DAY) / HOUR);
  return { days, hours, minutes: days > 0 ? 0 : Math.ceil((left % HOUR) / MINUTE) };
}

/** Time left until a moment, by the clock of the exchange: "2 days 5 h". */
export function useTimeLeft(time: number): string {
  const $st = useStr();
  const { days, hours, minutes } = timeLeft(useEverySecond(() => Math.ceil((time - now()) / MINUTE) * MINUTE));
  if (days > 0) return $st('dual_days_hours', { days, hours });
  return hours > 0 ? $st('dual_hours_minutes', { hours, minutes }) : $st('dual_minutes', { minutes });
}

/** Text for the last moment of an investment, in the phone's time zone. */
export function useEndText(): (time: number) => string {
  const dates = useDateFormatter();
  return (time) => dates.year_minute(time);
}
