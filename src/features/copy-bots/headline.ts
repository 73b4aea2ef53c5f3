import type { Translate } from '@/core/i18n/translate';
import { calendarDays } from '@/lib/common/days';
import { DAY } from '@/lib/common/durations';
import { percentText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { BotOrderStatus, type WireBotOverview, type WireCopier } from '@/lib/trade/wireCopyTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { WireAmount } from '@/lib/trade/wireRecords';

type Life = Pick<CopyBot, 'order_create_time' | 'order_end_time' | 'order_status'>;

const endOf = ({ order_status, order_end_time }: Life): number | undefined =>
  order_status === BotOrderStatus.close && order_end_time ? Number(order_end_time) : undefined;

/** Name of a bot's maker or of a copier. Not all users have given themselves one. */
export const nameOf = ({ nick_name }: Pick<WireCopier, 'nick_name'>, $st: Translate): string =>
  nick_name || $st('copy_without_name');

/** How long a bot has run, in days of the phone's calendar: 0 if it was started today. */
export function daysOf(bot: Life, now: number): number {
  const end = endOf(bot);
  return Math.max(end === undefined ? 0 : 1, calendarDays(end ?? now, Number(bot.order_create_time)));
}

/**
 * Returns of a bot by the length of their periods in days; 0 stands for its whole life. The return over a period that
 * the bot hasn't run yet is unknown, whatever the service sends.
 */
export function returnsByPeriod(
  bot: Life,
  overview: WireBotOverview | undefined,
  now: number,
): { days: number; rate: WireAmount | undefined }[] {
  const { rota, seven_day_ror, thirty_day_ror } = overview ?? {};
  const ran = Math.max(0, (endOf(bot) ?? now) - Number(bot.order_create_time));
  const periods = [
    { days: 0, rate: rota },
    { days: 7, rate: seven_day_ror },
    { days: 30, rate: thirty_day_ror },
  ];
  return periods.map(({ days, rate }) => ({ days, rate: ran < days * DAY ? undefined : rate }));
}

/** Text for a return, which is a fraction: in percent, with its sign. */
export const returnText = (rate: WireAmount | undefined): string => {
  const known = SafeDecimal.known(rate);
  return known ? percentText(known.mul(100), { sign: true }) : UNKNOWN_FIGURE;
};

export interface Return {
  name: 'trades' | 'total' | 'year' | 'whole';
  /** Title that names the time in which the return was earned. */
  title: string;
  value: string;
}

/**
 * Returns that sum up a bot: usually, and for recurring buys always, only the total. If its trades have earned more
 * than the total, their return comes first: trades can earn while the coins lose more.
 */
export function returnsOf(bot: CopyBot, $st: Translate, now: number): readonly Return[] {
  const { overView, investment_token: coin, qv_order_type: type } = bot;
  const days = daysOf(bot, now);
  const total: Return = {
    name: 'total',
    title: $st('copy_return_total', { coin, days }),
    value: returnText(overView?.rota),
  };
  const pairs = SafeDecimal.known(overView?.paired_apr);
  if (type === ExchangeOrderType.enhanced_aip || !pairs || pairs.lte(overView?.rota ?? 0)) return [total];
  return [
    { name: 'trades', title: $st('copy_return_pairs', { days }), value: returnText(overView?.paired_apr) },
    total,
  ];
}
