import { getPerGridValume } from '@/lib/bot-trading/grid/position';
import { outcomeAt, type StopOutcome } from '@/lib/bot-trading/grid/stopOutcome';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import { resultWith } from '@/lib/trade/profit/orderProfit';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import { borrows, gridFacts, type PairGrid, profitCoinOf } from '../../pairGrid';

interface Market {
  latest: DecimalInput;
  fee: DecimalInput;
}

/**
 * Total profit or loss of a running grid if it stops at a price, as its history will tell it: with the profit that was
 * taken out, and without the part that goes to the owner of a copy's original. Nothing for a grid that owes coins to
 * the exchange.
 */
export function outcomeOf(bot: PairGrid, stop: DecimalInput, { latest, fee }: Market): StopOutcome | undefined {
  if (borrows(bot)) return undefined;
  const grid = gridFacts(bot);
  const { high, low, number, rate, gridType = GRID_TYPE.arithmetic, baseAmount: base, quoteAmount: quote } = grid;
  const opens = !!grid.isConditionAndNotTriggered;
  const price = opens ? grid.condition : latest;
  const shape = { top: high, bottom: low, count: number, gridType };
  const perVolume = grid.amount || getPerGridValume(shape, { base, quote }, price);
  const cost = grid.totalCost ?? grid.totalInvest;
  const end = outcomeAt(stop, {
    ladder: rate ? { bottom: low, rate } : { ...shape, perVolume },
    price,
    opens,
    fee,
    base,
    quote,
    cost,
    countsInBase: profitCoinOf(bot) === bot.baseDisplay,
  });
  const profit = end && resultWith(bot, end.profit, stop);
  return profit && { profit, percent: profit.mul(100).div(cost) };
}
