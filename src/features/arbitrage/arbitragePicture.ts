import type { Translate } from '@/core/i18n/translate';
import { type BotPicture, isFirstDay, profitResults } from '@/features/bots';
import { percentText } from '@/lib/common/figures';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { type ArbitrageBot, recordOf } from './arbitrageBot';

/**
 * Content of a picture that shares an arbitrage bot. Funding fees are small and steady, so the annualized return comes
 * first. But a bot can lose more by its prices than it gets in fees, so the total profit stands beside it, and decides
 * the colour of each picture.
 */
export function arbitragePicture(bot: ArbitrageBot, profit: ProfitFigures, $st: Translate): BotPicture {
  const slogan = $st('grid_share_fsa_slogan');
  const [total, amount] = profitResults(profit, bot.quote, $st);
  if (profit.totalProfit === undefined || isFirstDay(bot)) return { slogan, results: [total, amount], facts: [] };
  const yearly = {
    title: $st('fsa_share_yearly'),
    value: percentText(recordOf(bot).annualizedReturn_30days, { sign: true }),
    backgroundType: total.backgroundType,
  };
  return { slogan, results: [yearly, total, amount], facts: [[total.title, total.value]] };
}
