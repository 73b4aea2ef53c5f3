import { useState } from 'react';
import { usePageFocused } from '@/core/PageFocusManager';
import { closingLimitAt, limitOfBot } from '@/lib/bot-trading/arbitrage/gapLimit';
import { useFSAPriceGap } from '@/lib/bot-trading/arbitrage/priceGap';
import { type ArbitrageBot, changeOf, limitedBotOf, swapOf } from '../arbitrageBot';

/**
 * Limit for the price gap, in percent, at which a bot can sell now. It is worked out from the first gap that is known,
 * so that a sheet doesn't change while the user reads it; until then, the bot's own limit is used. Only for a bot that
 * still opens its position, the limit goes on following the gap: such a bot buys as the gap grows, and with an older
 * limit it would wait to sell until the gap is small again.
 */
export function useClosingLimit(bot: ArbitrageBot): string {
  const gap = useFSAPriceGap(bot, swapOf(bot), false, usePageFocused());
  const [suggested, setSuggested] = useState<string>();
  const limit = gap && closingLimitAt(gap);
  const mayChange = suggested === undefined || changeOf(bot) === 'open';
  if (mayChange && limit !== undefined && limit !== suggested) setSuggested(limit);
  return suggested ?? limitOfBot(limitedBotOf(bot), true);
}
