import type { Translate } from '@/core/i18n/translate';
import { getShareBackgroundType, type ShareProfitItem } from '@/features/sharing';
import { amountText, GAIN, percentText } from '@/lib/common/figures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import type { BotFact } from '../BotKind';
import { annualizedHandle, isFirstDay, workingTime } from '../botTimes';

interface Total {
  amount: number | undefined;
  percent: number | undefined;
}

/** All that a bot has earned: whoever takes profit out of it would else show a loss. */
const totalOf = (profit: ProfitFigures): Total =>
  profit.totalWithTaken === undefined
    ? { amount: profit.totalProfit, percent: profit.totalProfitPercent }
    : { amount: profit.totalWithTaken, percent: profit.totalWithTakenPercent };

/** A bot's total in one coin, as its card writes it: in percent, and as an amount. */
export function totalResults(
  { amount, percent }: Total,
  coin: string,
  titles: readonly [percent: string, amount: string],
): [percent: ShareProfitItem, amount: ShareProfitItem] {
  const backgroundType = getShareBackgroundType(percent);
  return [
    { title: titles[0], value: percentText(percent, { sign: true }), backgroundType },
    { title: titles[1], value: amountText(amount, coin, GAIN), coin, backgroundType },
  ];
}

/** For bots that are measured by their total profit. */
export const profitResults = (
  profit: ProfitFigures,
  coin: string,
  $st: Translate,
  titles: readonly [percent: string, amount: string] = [$st('share_total_return'), $st('grid_total_profit_pro')],
): [percent: ShareProfitItem, amount: ShareProfitItem] => totalResults(totalOf(profit), coin, titles);

/** What a year at the same pace would bring. A bot's first day says nothing of that, and no loss goes on for a year. */
export function yearlyFacts(bot: BotOrder, profit: ProfitFigures, $st: Translate): readonly BotFact[] {
  const { percent = 0 } = totalOf(profit);
  if (isFirstDay(bot) || percent <= 0) return [];
  return [[$st('share_annualized'), annualizedHandle(percent, workingTime(bot))]];
}
