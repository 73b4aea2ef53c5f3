import { createContext, useContext } from 'react';
import { calendarDays } from '@/lib/common/days';
import { DAY, HOUR, MINUTE, SECOND } from '@/lib/common/durations';
import { now } from '@/lib/common/serverTime';

export const DateFormatterType = { mdy: 'mdy', ymd: 'ymd' } as const;
export type DateFormatterType = (typeof DateFormatterType)[keyof typeof DateFormatterType];

const two = (value: number): string => String(value).padStart(2, '0');

/** Dates by the phone's clock: "03/25/2026 14:05" or "2026-03-25 14:05". */
export class DateFormatter {
  constructor(readonly type: DateFormatterType) {}

  year_day(time: number): string {
    const date = new Date(time);
    const [year, month, day] = [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())];
    return this.type === DateFormatterType.ymd ? `${year}-${month}-${day}` : `${month}/${day}/${year}`;
  }

  year_month(time: number): string {
    const date = new Date(time);
    const [year, month] = [date.getFullYear(), two(date.getMonth() + 1)];
    return this.type === DateFormatterType.ymd ? `${year}-${month}` : `${month}/${year}`;
  }

  month_day(time: number): string {
    const date = new Date(time);
    const parts = [two(date.getMonth() + 1), two(date.getDate())];
    return parts.join(this.type === DateFormatterType.ymd ? '-' : '/');
  }

  hour_minute(time: number): string {
    const date = new Date(time);
    return `${two(date.getHours())}:${two(date.getMinutes())}`;
  }

  hour_second(time: number): string {
    return `${this.hour_minute(time)}:${two(new Date(time).getSeconds())}`;
  }

  year_second(time: number): string {
    return `${this.year_day(time)} ${this.hour_second(time)}`;
  }

  year_minute(time: number): string {
    return `${this.year_day(time)} ${this.hour_minute(time)}`;
  }

  month_minute(time: number): string {
    return `${this.month_day(time)} ${this.hour_minute(time)}`;
  }

  /** The time alone for today, "14:05"; date and time for any other day. */
  today_minute(time: number): string {
    return calendarDays(time, now()) === 0 ? this.hour_minute(time) : this.year_minute(time);
  }

  /** A duration in whole days, hours, minutes and seconds; all 0 when it is over. */
  static getFormatTimeLasting(duration: number) {
    const left = Math.max(0, duration);
    return {
      day: Math.floor(left / DAY),
      hour: Math.floor((left % DAY) / HOUR),
      minute: Math.floor((left % HOUR) / MINUTE),
      second: Math.floor((left % MINUTE) / SECOND),
    };
  }

  /** The time left, such as "07:59:59". Whole days count as 24 hours each. */
  static getCountdown(duration: number): string {
    const { day, hour, minute, second } = DateFormatter.getFormatTimeLasting(duration);
    return [24 * day + hour, minute, second].map(two).join(':');
  }

  /** Days since a time, by the phone's calendar: 0 for today, negative for a day to come. */
  static getDiffNowDays(time: number): number {
    return calendarDays(now(), time);
  }

  /** Hour on the phone's clock when a clock in UTC + `zone` shows `hour`. */
  static getLocalHourAndZone(hour: number, zone: number) {
    const localZone = -new Date().getTimezoneOffset() / 60;
    return { localHour: (((hour - zone + localZone) % 24) + 24) % 24, localZone };
  }
}

const monthFirst = new DateFormatter(DateFormatterType.mdy);
const yearFirst = new DateFormatter(DateFormatterType.ymd);

/**
 * Formatter for the way a language writes its dates. The same language gets the same object, so that no component draws
 * again for nothing.
 */
export const dateFormatterOf = (locale: string): DateFormatter => (locale.startsWith('zh') ? yearFirst : monthFirst);

export const DateFormatterContext = createContext(monthFirst);

export const useDateFormatter = (): DateFormatter => useContext(DateFormatterContext);
