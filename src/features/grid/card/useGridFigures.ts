/*
 * Turns the order and profit of a grid into texts plus a numeric position for the price range.
 * `useLiveFigures` gets the writer and a flag that tells whether to follow the price.
 */
import { useCallback } from 'react';
import { useLiveFigures } from '@/core/orders/useLiveFigures';
import { useProfitWriter } from '@/features/bots';
import { priceText } from '@/lib/common/figures';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { type GridFacts, gridFacts, type PairGrid, profitCoinOf } from '../pairGrid';

/** Place of the price between the lower and the upper price, in percent. */
function positionOf(price: number | undefined, { low, high }: GridFacts): number | undefined {
  // With a range from 100 to 200, a price of 150 gives 50 and 90 gives -10. Values outside 0 to
  // 100 are kept, as they reveal that the price has left the range.
  return price && high ? Math.round((100 * (price - low)) / (high - low)) : undefined;
}

/** Figures of a grid, which follow the price until the grid has ended. */
export function useGridFigures(bot: PairGrid, symbol: SymbolRecord | undefined, visible: boolean) {
  const writeProfit = useProfitWriter(profitCoinOf(bot));
  const write = useCallback(
    (order: PairGrid, profit: ProfitFigures) => {
      const { latestPrice, closedPrice } = getInnerOrder(order);
      const price = order.isRunning ? latestPrice : closedPrice;
      const position = positionOf(price, gridFacts(order));
      return Object.assign(writeProfit(profit), { price: priceText(price, symbol), position });
    },
    [writeProfit, symbol],
  );
  // An ended grid without a closed price isn't settled yet.
  const isSettled = !bot.isRunning && !!gridFacts(bot).closedPrice;
  return useLiveFigures(bot, write, visible && !isSettled);
}
