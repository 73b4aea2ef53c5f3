/*
 * Checks the two sums over a user's copies: investment with profit, and what grids have earned.
 * The results are turned into plain numbers before they are compared.
 */
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { sumOfCopies, sumOfGrids } from './sumOfCopies';

it("adds up what copies hold, and says nothing of all while one isn't known", () => {
  const known = { totalCost: 1000, totalProfit: 20 };
  // The second copy counts with totalWithTaken, not totalProfit: 20 + 5.5 = 25.5, and 25.5 / 1500
  // * 100 = 1.7.
  const { investment, profit, percent } = sumOfCopies([known, { totalCost: 500, totalProfit: 1, totalWithTaken: 5.5 }]);
  expect([investment, profit, percent].map(Number)).toEqual([1500, 25.5, 1.7]);
  expect(sumOfCopies([known, { totalCost: 500 }]).profit).toBeUndefined();
});

it('tells what reaches the holder of what grids have earned', () => {
  const copy = (data: object) =>
    TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.gridV4, { share_ratio: '0.1', ...data })) as BotOrder;
  // A tenth goes to the leader: (30 + 5 - 10) * 0.9 = 22.5 and 10 * 0.9 = 9. Trades are added up
  // whole.
  const { extractable, drawn, trades } = sumOfGrids([
    copy({ grid_profit: '30', profit_withdrawn: '10', trx_24h: 3 }),
    copy({ grid_profit: '5', profit_withdrawn: '0', trx_24h: 4 }),
  ]);
  expect([Number(extractable), Number(drawn), trades]).toEqual([22.5, 9, 7]);
});
