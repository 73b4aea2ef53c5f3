import type { Translate } from '@/core/i18n/translate';
import type { BotFact } from '@/features/bots';
import { DCATradingUtils } from '@/lib/bot-trading/recurringBuy/periods';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { numberOf } from '@/lib/trade/orderModel/readWire';
import { type AnyRecurringBuy, coinOf, costOfBuy, intervalOf, isRecurringBuy } from './recurringBot';

/** Settings of the bot, for users who think about a bot like it. */
export function recurringFacts(bot: AnyRecurringBuy, $st: Translate): readonly BotFact[] {
  const coin = isRecurringBuy(bot) ? coinOf(bot) : undefined;
  const limit = numberOf(coin?.priceLimit);
  return [
    [$st('aipcard_frequency'), DCATradingUtils.getPeriodStr($st, intervalOf(bot)) || UNKNOWN_FIGURE],
    [$st('aipcard_unit_investment'), amountText(costOfBuy(bot), bot.quote, { exact: true })],
    ...(limit ? [[$st('recurring_price_limit'), amountText(limit, bot.quote, { exact: true })] as const] : []),
  ];
}
