import { DateFormatter } from '@/core/i18n/DateFormatter';
import { nextTradeOf } from '@/lib/bot-trading/nextTrade';
import { nextBuyText } from '@/lib/bot-trading/recurringBuy/nextBuy';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { type AnyRecurringBuy, costOfBuy, isRecurringBuy } from './recurringBot';

/** Text for a bot's next buy and the time until then. For bots of the older kind, the text counts seconds. */
export function nextBuyOf(bot: AnyRecurringBuy, now: number, $st: TextLookup): string {
  if (isRecurringBuy(bot)) return nextBuyText(bot, now, $st);
  const next = nextTradeOf(bot, now);
  if (!next) return UNKNOWN_FIGURE;
  return $st('aip_transaction_next_interval', {
    time: DateFormatter.getCountdown(next - now),
    cost: amountText(costOfBuy(bot), bot.quote),
    base: bot.baseDisplay,
  });
}
