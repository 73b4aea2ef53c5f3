import type { Translate } from '@/core/i18n/translate';
import { type BotFact, workedFor } from '@/features/bots';
import { DCATradingUtils } from '@/lib/bot-trading/recurringBuy/periods';
import { MINUTE_IN_SECONDS } from '@/lib/common/durations';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { numberOf } from '@/lib/trade/orderModel/readWire';
import { type AnyRecurringBuy, coinOf, costOfBuy, intervalOf, isRecurringBuy } from './recurringBot';

/** How often the bot buys, in words. Older bots have periods that no form offers. */
export function frequencyOf(bot: AnyRecurringBuy, $st: Translate): string {
  const seconds = intervalOf(bot);
  if (!seconds) return UNKNOWN_FIGURE;
  return DCATradingUtils.getPeriodStr($st, seconds) || workedFor(seconds / MINUTE_IN_SECONDS, $st);
}

/** Settings of the bot, for users who think about a bot like it. */
export function recurringFacts(bot: AnyRecurringBuy, $st: Translate): readonly BotFact[] {
  const coin = isRecurringBuy(bot) ? coinOf(bot) : undefined;
  const limit = numberOf(coin?.priceLimit);
  return [
    [$st('aipcard_frequency'), frequencyOf(bot, $st)],
    [$st('aipcard_unit_investment'), amountText(costOfBuy(bot), bot.quote, { exact: true })],
    ...(limit ? [[$st('recurring_price_limit'), amountText(limit, bot.quote, { exact: true })] as const] : []),
  ];
}
