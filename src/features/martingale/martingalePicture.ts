/*
 * Gathers the texts and figures of a bot's picture. The round count follows the yearly facts, and
 * the bot's own base stands in when it has no coins.
 */
import type { Translate } from '@/core/i18n/translate';
import { type BotPicture, profitResults, yearlyFacts } from '@/features/bots';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { coinOf, type Martingale } from './martingaleBot';

export const martingalePicture = (bot: Martingale, profit: ProfitFigures, $st: Translate): BotPicture => ({
  slogan: $st('grid_share_martingale_slogan'),
  results: profitResults(profit, bot.quote, $st),
  facts: [...yearlyFacts(bot, profit, $st), [$st('martingale_rounds'), String(bot.exchangeMTGOrder.roundCount)]],
  coins: [coinOf(bot)?.base ?? bot.base, bot.quote],
});
