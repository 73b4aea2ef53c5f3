import type { Translate } from '@/core/i18n/translate';
import { type BotPicture, isFirstDay, profitResults } from '@/features/bots';
import { getShareBackgroundType } from '@/features/sharing';
import { percentText } from '@/lib/common/figures';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { type ArbitrageBot, recordOf } from './arbitrageBot';

/** Funding fees come in small and steadily: people compare them by what a year of them would bring. */
export function arbitragePicture(bot: ArbitrageBot, profit: ProfitFigures, $st: Translate): BotPicture {
  const { annualizedReturn_7days: week, annualizedReturn_30days: always } = recordOf(bot);
  const isTold = profit.totalProfit !== undefined && !isFirstDay(bot);
  const yearly = {
    title: $st('year_back_7'),
    value: percentText(week, { sign: true }),
    backgroundType: getShareBackgroundType(week),
  };
  return {
    slogan: $st('grid_share_fsa_slogan'),
    results: [...(isTold ? [yearly] : []), ...profitResults(profit, bot.quote, $st)],
    facts: isTold ? [[$st('fsa_history_year_back'), percentText(always)]] : [],
  };
}
