import type { Translate } from '@/core/i18n/translate';
import { percentText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { BotOrderStatus } from '@/lib/trade/wireCopyTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { WireAmount } from '@/lib/trade/wireRecords';

const DAY = 86_400_000;

/** Whole days, 0 through the first. */
export function daysOf(
  bot: Pick<CopyBot, 'order_create_time' | 'order_end_time' | 'order_status'>,
  now: number,
): number {
  const end = bot.order_status === BotOrderStatus.close && bot.order_end_time ? Number(bot.order_end_time) : now;
  return Math.max(0, Math.floor((end - Number(bot.order_create_time)) / DAY));
}

/** A fraction, with its sign. */
export const returnText = (rate: WireAmount | undefined): string => {
  const known = SafeDecimal.known(rate);
  return known ? percentText(known.mul(100), { sign: true }) : UNKNOWN_FIGURE;
};

export interface Headline {
  /** Names the time in which it was earned. */
  title: string;
  value: string;
}

/** The one figure that sums up a bot: what it has earned, or what its trades have where that is more. */
export function headlineOf(bot: CopyBot, $st: Translate, now: number): Headline {
  const { overView, investment_token: coin, qv_order_type: type } = bot;
  const days = daysOf(bot, now);
  const total = { title: $st('copy_return_total', { coin, days }), value: returnText(overView?.rota) };
  const pairs = SafeDecimal.known(overView?.paired_apr);
  if (type === ExchangeOrderType.enhanced_aip || !pairs || pairs.lte(overView?.rota ?? 0)) return total;
  // Trades can earn while the coins lose more.
  const title = $st('copy_return_pairs', { days, total: total.value });
  return { title, value: returnText(overView?.paired_apr) };
}
