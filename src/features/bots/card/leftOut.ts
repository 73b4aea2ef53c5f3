import type { Translate } from '@/core/i18n/translate';
import { amountText } from '@/lib/common/figures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { atPrices, profitOf } from '@/lib/trade/profit/orderProfit';
import { drawnProfit, sharedAtEnd } from '../release/profitFigures';

/**
 * Explains why the history of a closed bot ends with another result than its card shows: the history only knows the
 * money that was in the bot.
 */
export function leftOut(bot: BotOrder, $st: Translate): string | undefined {
  if (bot.isRunning || profitOf(atPrices(bot, new Map())).heldTotalPercent === undefined) return undefined;
  const [taken, shared] = [drawnProfit(bot), sharedAtEnd(bot)];
  const notes = [
    taken.gt(0) && $st('bot_chart_without_taken', { amount: amountText(taken, bot.quote) }),
    taken.lt(0) && $st('bot_chart_without_loss', { amount: amountText(taken.abs(), bot.quote) }),
    shared.gt(0) && $st('bot_chart_before_share', { amount: amountText(shared, bot.quote) }),
  ];
  return notes.filter(Boolean).join(' · ') || undefined;
}
