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

/** All that a bot has earned, with the profit that was taken out: otherwise, the picture could show a loss. */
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

/** Results of a bot that is measured by its total profit. */
export const profitResults = (
  profit: ProfitFigures,
  coin: string,
  $st: Translate,
  titles: readonly [percent: string, amount: string] = [$st('share_total_return'), $st('grid_total_profit_pro')],
): [percent: ShareProfitItem, amount: ShareProfitItem] => totalResults(totalOf(profit), coin, titles);

/**
 * The annualized return as a fact. There is none on a bot's first day, which says nothing of a year, and none for a
 * loss, which doesn't go on for a year.
 */
export function yearlyFacts(bot: BotOrder, profit: ProfitFigures, $st: Translate): readonly BotFact[] {
  const { percent = 0 } = totalOf(profit);
  if (isFirstDay(bot) || percent <= 0) return [];
  return [[$st('share_annualized'), annualizedHandle(percent, workingTime(bot))]];
}
