import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';

const sum = (figures: readonly (number | undefined)[]): SafeDecimal | undefined =>
  figures.some((figure) => figure === undefined)
    ? undefined
    : figures.reduce((all: SafeDecimal, figure) => all.add(figure ?? 0), new SafeDecimal(0));

/** What isn't known of one copy isn't known of all. */
export const sumOfCopies = (profits: readonly ProfitFigures[]) => ({
  investment: sum(profits.map(({ totalCost }) => totalCost)),
  profit: sum(profits.map(({ totalProfit, totalWithTaken }) => totalWithTaken ?? totalProfit)),
});
