import type { Translate } from '@/core/i18n/translate';
import { groupDigits } from '@/lib/common/NumberFormatter';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SpotGrid } from './spotGrid';

/** Which price the grid waits for. */
export function triggerText({ baseDisplay, quote, exchangeGridV4Order }: SpotGrid, $st: Translate, locale: string) {
  const { condition, conditionDirection } = exchangeGridV4Order;
  return $st(conditionDirection === 1 ? 'condition_grid_tip1' : 'condition_grid_tip', {
    base: baseDisplay,
    price: groupDigits(new SafeDecimal(condition).toString(), locale),
    quote,
  });
}
