import { profitFigures } from '@/features/bots';
import { partOfLeader } from '@/lib/bot-trading/copyShare';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';

const sum = (figures: readonly (number | undefined)[]): SafeDecimal | undefined =>
  figures.some((figure) => figure === undefined) ? undefined : SafeDecimal.sum(figures);

/** Investment and profit of all copies. A figure that isn't known of one copy isn't known of the sum. */
export function sumOfCopies(profits: readonly ProfitFigures[]) {
  const investment = sum(profits.map(({ totalCost }) => totalCost));
  const profit = sum(profits.map(({ totalProfit, totalWithTaken }) => totalWithTaken ?? totalProfit));
  return { investment, profit, percent: investment?.gt(0) ? profit?.div(investment).mul(100) : undefined };
}

/** Sums over copied grids: profit that can be taken out, profit taken out so far, and trades of the last 24 hours. */
export function sumOfGrids(copies: readonly BotOrder[]) {
  const { extractable, drawn, shareRatio } = profitFigures(copies);
  const grids = copies.flatMap((copy) => ('exchangeGridV4Order' in copy ? copy.exchangeGridV4Order : []));
  return {
    extractable: extractable.sub(partOfLeader(extractable, shareRatio)),
    drawn,
    trades: grids.reduce((all, { trx_24h }) => all + trx_24h, 0),
  };
}
