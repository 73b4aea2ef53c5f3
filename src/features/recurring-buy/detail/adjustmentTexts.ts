/*
 * Turns one record of a changed setting into a title and a value, testing interval, amount and
 * limit in that order and stopping at the first one present.
 */
import type { Translate } from '@/core/i18n/translate';
import { DCATradingUtils } from '@/lib/bot-trading/recurringBuy/periods';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { AipAdjustment } from '@/lib/trade/api/singleKindOperations';

/** Name and new value of the setting that a record tells of. Each record tells of one change. */
export function adjustmentTexts(
  { interval, per_volume: volume, price_limit: limit }: AipAdjustment,
  quote: string,
  $st: Translate,
): [title: string, value: string] {
  if (interval) {
    return [$st('recurring_new_period'), DCATradingUtils.getPeriodStr($st, Number(interval))];
  }
  if (volume) return [$st('recurring_new_amount'), amountText(volume, quote, { exact: true })];
  // Tests for a missing value and not for a falsy one, because a limit of 0 has a meaning of its
  // own.
  if (limit === undefined || limit === null) return ['', ''];
  // Compared as a number, so '0' and '0.00' both count as a removed limit.
  const isRemoved = new SafeDecimal(limit).isZero();
  return [
    $st('order_detail_change_price_limit'),
    isRemoved ? $st('order_detail_change_price_limit_cancel') : amountText(limit, quote, { exact: true }),
  ];
}
