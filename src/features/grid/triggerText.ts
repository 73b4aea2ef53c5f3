import type { Translate } from '@/core/i18n/translate';
import { groupDigits } from '@/lib/common/NumberFormatter';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { gridFacts, hasLoan, type PairGrid } from './pairGrid';

/** Which price the grid waits for. */
export function triggerText(bot: PairGrid, $st: Translate, locale: string): string {
  const { condition, conditionDirection } = gridFacts(bot);
  const text = $st(conditionDirection === 1 ? 'condition_grid_tip1' : 'condition_grid_tip', {
    base: bot.baseDisplay,
    price: groupDigits(new SafeDecimal(condition).toString(), locale),
    quote: bot.quote,
  });
  return hasLoan(bot) ? `${text}. ${$st('condition_grid_tip_fee')}` : text;
}
