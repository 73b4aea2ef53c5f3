import { DateFormatter } from '@/core/i18n/DateFormatter';
import type { Translate } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { useEverySecond } from '@/core/useSecondsLeft';
import { DAY, MINUTE } from '@/lib/common/durations';
import { percentText } from '@/lib/common/figures';
import { NumberCommonUtils, UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { now } from '@/lib/common/serverTime';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';

const triggerOf = (bot: BotOrder) =>
  (getInnerOrder(bot) ?? {}) as { triggerTime?: number; isConditionAndNotTriggered?: boolean };

/** The bot has bought nothing yet: it waits for its trigger price. */
export const isWaiting = (bot: BotOrder): boolean =>
  bot.isRunning && triggerOf(bot).isConditionAndNotTriggered === true;

const SETTLED: readonly unknown[] = [OrderInnerStatus.running, OrderInnerStatus.canceled, OrderInnerStatus.renewRound];

/** Whether a bot is starting or stopping. */
export const checkOrderOpeningOrClosing = (innerStatus: OrderInnerStatus | undefined): boolean =>
  !SETTLED.includes(innerStatus);

/** A bot that waited for a trigger works from that time on. Conditional orders don't: the trigger ends their work. */
function startOf(bot: BotOrder): number {
  const { triggerTime, isConditionAndNotTriggered } = triggerOf(bot);
  return (isConditionAndNotTriggered !== undefined && triggerTime) || bot.timestamp;
}

/** How long a bot has worked, in milliseconds. A closed bot whose end isn't known counts until now. */
export function workingTime(bot: BotOrder): number {
  const start = startOf(bot);
  const end = bot.isRunning || !bot.closeTimestamp ? now() : bot.closeTimestamp;
  return Math.max(0, end - start);
}

/** A duration as a text: "02d 03h 15m". */
export function durationText(minutes: number, $st: Translate): string {
  const { day, hour, minute } = DateFormatter.getFormatTimeLasting(minutes * MINUTE);
  const two = (count: number) => NumberCommonUtils.complementDigit(count, 2);
  return [
    `${two(day)}${$st('grid_order_lasting_day')}`,
    `${two(hour)}${$st('grid_order_lasting_hour')}`,
    `${two(minute)}${$st('grid_order_lasting_minute')}`,
  ].join(' ');
}

/** How long a bot has run, as a text: "Running 02d 03h 15m". */
const lastingText = (minutes: number, isRunning: boolean, $st: Translate): string =>
  `${$st(isRunning ? 'lasting' : 'lasting_closed')} ${durationText(minutes, $st)}`;

/** A short duration for pictures: "12d 4h", or "4h 15m" on the first day. */
export function workedFor(minutes: number, $st: Translate): string {
  const { day, hour, minute } = DateFormatter.getFormatTimeLasting(minutes * MINUTE);
  const days = `${day}${$st('grid_order_lasting_day')}`;
  const hours = `${hour}${$st('grid_order_lasting_hour')}`;
  return day > 0 ? `${days} ${hours}` : `${hours} ${minute}${$st('grid_order_lasting_minute')}`;
}

/** Text that tells how long a bot has worked, kept up to date while `isActive`. */
export function useLastingText(bot: BotOrder, isActive: boolean): string {
  const $st = useStr();
  const minutes = useEverySecond(() => Math.floor(workingTime(bot) / MINUTE), isActive && bot.isRunning);
  return isWaiting(bot) ? $st('lasting_none') : lastingText(minutes, bot.isRunning, $st);
}

const YEAR_DAYS = 365;
const MOST = 99_999;

/**
 * What a return, in percent, would be after a year at the same pace: gains add up, losses are compounded, so that
 * nobody loses more than all.
 */
export function annualized(percent: number, elapsed: number): number {
  const days = Math.max(0, elapsed) / DAY;
  if (percent > 0) return (percent * YEAR_DAYS) / days;
  const power = (1 + percent / 100) ** (YEAR_DAYS / (days || 1));
  return (power - 1) * 100;
}

/** Whether a bot is in its first day, which says nothing about a year. */
export const isFirstDay = (bot: BotOrder): boolean => workingTime(bot) < DAY;

/** The yearly return as a text: "--" through the first day. */
export function annualizedHandle(percent: number | undefined, elapsed: number): string {
  const yearly = percent === undefined || elapsed < DAY ? Number.NaN : annualized(percent, elapsed);
  if (Number.isNaN(yearly)) return UNKNOWN_FIGURE;
  return yearly > MOST ? `${percentText(MOST)}+` : percentText(yearly);
}
