import type { Translate } from '@/core/i18n/translate';
import { groupDigits } from '@/lib/common/NumberFormatter';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';

interface Condition {
  condition?: number;
  /** 1 where the price has to rise. */
  conditionDirection?: number;
}

/** Which price a bot waits for. */
export const conditionText = (
  { baseDisplay: base, quote }: Pick<BotOrder, 'baseDisplay' | 'quote'>,
  { condition, conditionDirection }: Condition,
  $st: Translate,
  locale: string,
): string =>
  $st(conditionDirection === 1 ? 'condition_grid_tip1' : 'condition_grid_tip', {
    base,
    price: groupDigits(new SafeDecimal(condition).toString(), locale),
    quote,
  });
