import type { Translate } from '@/core/i18n/translate';
import { ChartStyleEnum, Interval } from '@/core/settings/chartVocabulary';
import type { DefaultAreaSetting, IndicatorSetting } from '@/core/settings/displaySettings';
import { KLINE_INTERVALS, type KlineInterval } from '@/lib/quotation/wire';
import type { MessageKey } from '@/locales/en';

const NAMES: Record<Interval, [key: MessageKey, interval?: number]> = {
  [Interval.time]: ['trading_view_interval_tab_time'],
  [Interval.minute]: ['trading_view_interval_tab_minute', 1],
  [Interval.minute_5]: ['trading_view_interval_tab_minute', 5],
  [Interval.minute_15]: ['trading_view_interval_tab_minute', 15],
  [Interval.minute_30]: ['trading_view_interval_tab_minute', 30],
  [Interval.hour]: ['trading_view_interval_tab_hour', 1],
  [Interval.hour_4]: ['trading_view_interval_tab_hour', 4],
  [Interval.hour_8]: ['trading_view_interval_tab_hour', 8],
  [Interval.hour_12]: ['trading_view_interval_tab_hour', 12],
  [Interval.day]: ['trading_view_interval_tab_day', 1],
  [Interval.day_7]: ['trading_view_interval_tab_week', 1],
  [Interval.month]: ['trading_view_interval_tab_month', 1],
  [Interval.year]: ['trading_view_interval_tab_year', 1],
  [Interval.all]: ['trading_view_interval_tab_all'],
};

export function intervalToDisplayName($st: Translate, interval: Interval): string {
  const [key, length] = NAMES[interval];
  return $st(key, { interval: length });
}

/** Lengths of a candle that the user can choose, row by row as in the sheet. */
export const CANDLE_INTERVALS: readonly (readonly Interval[])[] = [
  [Interval.minute, Interval.minute_5, Interval.minute_15, Interval.minute_30],
  [Interval.hour, Interval.hour_4, Interval.hour_8, Interval.hour_12],
  [Interval.day, Interval.day_7, Interval.month],
];

/** How far back the line chart can reach. */
export const LINE_RANGES: readonly Interval[] = [
  Interval.day,
  Interval.day_7,
  Interval.month,
  Interval.year,
  Interval.all,
];

/**
 * Puts an interval in one of the four places beside the chart. If it stood in another place, the two change places, so
 * that all four stay different.
 */
export function withDefault(
  setting: DefaultAreaSetting,
  slot: keyof DefaultAreaSetting,
  interval: Interval,
): DefaultAreaSetting {
  const { default1, default2, default3, default4 } = setting;
  const moved = (each: Interval) => (each === interval ? setting[slot] : each);
  const others = {
    default1: moved(default1),
    default2: moved(default2),
    default3: moved(default3),
    default4: moved(default4),
  };
  return { ...others, [slot]: interval };
}

/** How a chart is drawn: the length of its candles, and how many of them fill its width. */
export interface ChartPlan {
  candle: KlineInterval;
  chartStyle: ChartStyleEnum;
  inView?: number;
}

const line = (candle: KlineInterval, inView: number): ChartPlan => ({
  candle,
  chartStyle: ChartStyleEnum.line,
  inView,
});

const DAY_LINE = line('5m', 288);
const LINES: Partial<Record<Interval, ChartPlan>> = {
  [Interval.day_7]: line('1h', 168),
  [Interval.month]: line('4h', 180),
  [Interval.year]: line('1d', 365),
  [Interval.all]: line('7d', 520),
};

export function chartPlan(interval: Interval, { chartStyle, range }: IndicatorSetting): ChartPlan {
  if (chartStyle === ChartStyleEnum.line) return LINES[range] ?? DAY_LINE;
  if (interval === Interval.time) return line('1m', 240);
  const candle = KLINE_INTERVALS.find((known) => known === interval) ?? Interval.day;
  return { candle, chartStyle: ChartStyleEnum.candle };
}
