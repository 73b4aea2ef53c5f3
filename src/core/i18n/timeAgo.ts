/*
 * Turns a moment into words such as a count of days, hours or minutes, measured against the
 * server's time. The largest unit that fits is used, and the words come from the translator that
 * the caller passes in.
 */
import { DAY, HOUR, MINUTE } from '@/lib/common/durations';
import { now } from '@/lib/common/serverTime';
import type { MessageKey } from '@/locales/en';
import type { DateFormatter } from './DateFormatter';
import type { Translate } from './translate';

/**
 * Longest first, because the search takes the first unit that fits.
 */
const UNITS: readonly [length: number, name: MessageKey][] = [
  [DAY, 'grid_order_lasting_day'],
  [HOUR, 'grid_order_lasting_hour'],
  [MINUTE, 'grid_order_lasting_minute'],
];

/** Text for how long ago something was; after a week it is the date. */
export function commentAgoSecondDisplay(time: number, translate: Translate, formatter: DateFormatter): string {
  const ago = now() - time;
  if (ago >= 7 * DAY) return formatter.year_day(time);
  const unit = UNITS.find(([length]) => ago >= length);
  // Under a minute, or a time slightly ahead of the server's clock.
  if (!unit) return translate('just_now');
  const [length, name] = unit;
  // 90 minutes fit one hour, so the count is 1: parts of a unit are dropped.
  return translate('create_time_ago', { time: Math.floor(ago / length) + translate(name) });
}
