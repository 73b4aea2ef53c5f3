import { useState } from 'react';
import { usePageFocused } from '@/core/PageFocusManager';
import { closingLimitAt, limitOfBot } from '@/lib/bot-trading/arbitrage/gapLimit';
import { useFSAPriceGap } from '@/lib/bot-trading/arbitrage/priceGap';
import { type ArbitrageBot, changeOf, limitedBotOf, swapOf } from '../arbitrageBot';

/**
 * The limit, in percent, at which a bot can sell now. The first price gap that is known decides it, so that a sheet
 * doesn't change while people read; until then it is the bot's own. Only for a bot that still opens its position it
 * follows the gap: that buys as the gap grows, and with an older limit would wait to sell until the gap is small
 * again.
 */
export function useClosingLimit(bot: ArbitrageBot): string {
  const gap = useFSAPriceGap(bot, swapOf(bot), false, usePageFocused());
  const [suggested, setSuggested] = useState<string>();
  const limit = gap && closingLimitAt(gap);
  const mayChange = suggested === undefined || changeOf(bot) === 'open';
  if (mayChange && limit !== undefined && limit !== suggested) setSuggested(limit);
  return suggested ?? limitOfBot(limitedBotOf(bot), true);
}
