import type { Translate } from '@/core/i18n/translate';
import { getShareBackgroundType, type ShareProfitItem } from '@/features/sharing';
import { amountText, GAIN, percentText } from '@/lib/common/figures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import type { BotFact } from '../BotKind';
import { annualizedHandle, isFirstDay, workingTime } from '../botTimes';

type Total = Pick<ProfitFigures, 'totalProfit' | 'totalProfitPercent'>;

/** A bot's total in one coin, as its card writes it: in percent, and as an amount. */
export function totalResults(
  { totalProfit, totalProfitPercent }: Total,
  coin: string,
  titles: readonly [percent: string, amount: string],
): [percent: ShareProfitItem, amount: ShareProfitItem] {
  const backgroundType = getShareBackgroundType(totalProfitPercent);
  return [
    { title: titles[0], value: percentText(totalProfitPercent, { sign: true }), backgroundType },
    { title: titles[1], value: amountText(totalProfit, coin, GAIN), coin, backgroundType },
  ];
}

/** For bots that are measured by their total profit. */
export const profitResults = (profit: ProfitFigures, coin: string, $st: Translate): readonly ShareProfitItem[] =>
  totalResults(profit, coin, [$st('share_total_return'), $st('grid_total_profit_pro')]);

/** What a year at the same pace would bring. A bot's first day says nothing of that, and no loss goes on for a year. */
export const yearlyFacts = (
  bot: BotOrder,
  { totalProfitPercent = 0 }: ProfitFigures,
  $st: Translate,
): readonly BotFact[] =>
  isFirstDay(bot) || totalProfitPercent <= 0
    ? []
    : [[$st('share_annualized'), annualizedHandle(totalProfitPercent, workingTime(bot))]];
