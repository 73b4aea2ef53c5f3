/*
 * Builds the content of a recurring buy's picture from the bot, its profit figures and the
 * translator. Both kinds of bot give the same shape, and only the source of the price and the base
 * coin differs.
 */
import type { Translate } from '@/core/i18n/translate';
import { type BotPicture, profitResults } from '@/features/bots';
import { priceText } from '@/lib/common/figures';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { type AnyRecurringBuy, averagePriceOf, coinOf, isRecurringBuy } from './recurringBot';
import { frequencyOf } from './recurringFacts';

export function recurringPicture(bot: AnyRecurringBuy, profit: ProfitFigures, $st: Translate): BotPicture {
  const coin = isRecurringBuy(bot) ? coinOf(bot) : undefined;
  // The newer kind carries its average price on its coin, while the older one's is worked out as
  // investment / traded.
  const averagePrice = isRecurringBuy(bot) ? coin?.averagePrice : averagePriceOf(bot);
  return {
    slogan: $st('recurring_share_slogan'),
    results: profitResults(profit, bot.quote, $st),
    facts: [
      [$st('aipcard_average_buy_price'), priceText(averagePrice, bot)],
      [$st('aipcard_frequency'), frequencyOf(bot, $st)],
    ],
    coins: [coin?.base ?? bot.base, bot.quote],
  };
}
