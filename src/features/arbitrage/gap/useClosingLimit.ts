import { useState } from 'react';
import { usePageFocused } from '@/core/PageFocusManager';
import { closingLimitAt, limitOfBot } from '@/lib/bot-trading/arbitrage/gapLimit';
import { useFSAPriceGap } from '@/lib/bot-trading/arbitrage/priceGap';
import { type ArbitrageBot, limitedBotOf, swapOf } from '../arbitrageBot';

/**
 * The limit in percent with which a bot can sell at the first gap that is known: what a sheet says must not change with
 * the next one. Before that it is the bot's own.
 */
export function useClosingLimit(bot: ArbitrageBot): string {
  const gap = useFSAPriceGap(bot, swapOf(bot), false, usePageFocused());
  const [suggested, setSuggested] = useState<string>();
  if (gap && suggested === undefined) setSuggested(closingLimitAt(gap));
  return suggested ?? limitOfBot(limitedBotOf(bot), true);
}
