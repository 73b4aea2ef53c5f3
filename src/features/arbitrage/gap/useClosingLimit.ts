import { useState } from 'react';
import { usePageFocused } from '@/core/PageFocusManager';
import { closingLimitAt, limitOfBot } from '@/lib/bot-trading/arbitrage/gapLimit';
import { useFSAPriceGap } from '@/lib/bot-trading/arbitrage/priceGap';
import { type ArbitrageBot, changeOf, limitedBotOf, swapOf } from '../arbitrageBot';

/**
 * The limit in percent with which a bot can sell at the first gap that is known: what a sheet says must not change with
 * the next one. Before that it is the bot's own. That of a bot which opens goes with the gap: it buys once the gap has
 * grown, and would wait to sell until that is as small as before.
 */
export function useClosingLimit(bot: ArbitrageBot): string {
  const gap = useFSAPriceGap(bot, swapOf(bot), false, usePageFocused());
  const [suggested, setSuggested] = useState<string>();
  const limit = gap && closingLimitAt(gap);
  const mayChange = suggested === undefined || changeOf(bot) === 'open';
  if (mayChange && limit !== undefined && limit !== suggested) setSuggested(limit);
  return suggested ?? limitOfBot(limitedBotOf(bot), true);
}
