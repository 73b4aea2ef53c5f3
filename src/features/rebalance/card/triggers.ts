import type { Translate } from '@/core/i18n/translate';
import { conditionText } from '@/features/bots';
import { coinsOf, type Rebalance } from '../rebalanceBot';

/** The coins that a bot waits for before it buys, or waited for. */
export const triggerCoinsOf = (bot: Rebalance) => coinsOf(bot).filter(({ condition }) => condition);

/** Text that names the prices a bot waits for. */
export function waitingText(bot: Rebalance, $st: Translate): string {
  const [first, ...others] = triggerCoinsOf(bot);
  if (!first) return '';
  if (others.length > 0) return $st('sr_card_waits', { count: others.length + 1 });
  return conditionText({ baseDisplay: first.baseDisplay, quote: bot.quote }, first, $st);
}
