import type { MessageKey } from '@/locales/en';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { BUY_PERIODS } from './wireBuyTimes';

/** A choice of a period in a form. */
export interface PeriodOption {
  /** Period in seconds. */
  value: number;
  label: string;
}

type Units = readonly (readonly [seconds: number, unit: MessageKey])[];

/** Longest unit that fits into a time, and how often it does. */
export function longestUnit(units: Units, seconds: number): [count: number, unit: MessageKey] | undefined {
  const found = units.find(([size]) => seconds >= size);
  return found && [Math.floor(seconds / found[0]), found[1]];
}

const UNITS = [
  [604_800, 'strateg_Week'],
  [86_400, 'strateg_Day'],
  [3600, 'strateg_Hour'],
  [60, 'strateg_Min'],
] as const;

/** Bots know no calendar, so a month or more is shown in days. */
const unitOf = (seconds: number) => longestUnit(seconds < 2_592_000 ? UNITS : UNITS.slice(1), seconds);

/** Text of a period, such as "1 day" or "2 weeks". */
function countedPeriod(seconds: number, $st: TextLookup): string {
  const [count, unit] = unitOf(seconds) ?? [];
  return count && unit ? `${count}${$st(unit, { count })}` : '';
}

const PERIOD_TEXTS: Partial<Record<number, [key: MessageKey, value?: number]>> = {
  600: ['order_detail_period_min'],
  3600: ['order_detail_period_hour', 1],
  14400: ['order_detail_period_hour', 4],
  43200: ['order_detail_period_hour', 12],
  86400: ['order_detail_period_day'],
  604800: ['order_detail_period_week', 1],
  1209600: ['order_detail_period_week', 2],
  2592000: ['order_detail_period_month'],
};

export const DCATradingUtils = {
  getPeriodData: ($st: TextLookup): PeriodOption[] =>
    BUY_PERIODS.map((value) => ({ value, label: countedPeriod(value, $st) })),

  /** Text such as "Every 4 hours"; empty for a period that isn't offered. */
  getPeriodStr($st: TextLookup, seconds: number): string {
    const [key, value] = PERIOD_TEXTS[seconds] ?? [];
    return key ? $st(key, value ? { value } : undefined) : '';
  },

  getVolumeStr: ($st: TextLookup, volume: string | number, coin: string): string =>
    `${$st('order_detail_amount_once')} ${volume} ${coin}`,
};

/** Text of a period as it stands after "every": "day", "2 weeks". */
export function transferToAipDuration(seconds: number, $st: TextLookup): string {
  const [count = 0, unit] = unitOf(seconds) ?? [];
  const text = unit ? $st(unit, { count }) : '';
  return (count > 1 ? `${count}${text}` : text.trim()).toLowerCase();
}
