/*
 * Works out what a smaller order volume means for a futures grid and prepares the step. The number
 * of steps gives the part to give up; from it follow the new position, the trading fee and the
 * same part of investment and profit. The check and `run` share these figures, so the bot is asked
 * to release what was announced.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ReducePositionCheckFailedReason, type WireReduceCheck } from '@/lib/trade/wireFuturesGrid';
import { CONTRACT_FEE } from '../../contractTerms';
import { counted } from '../../futures/Position';
import { leastOf } from '../contractGrid/contractLadder';
import { traded } from '../contractGrid/outlook';
import { pricesBeforeAndAfter, type Verdict } from '../contractGrid/verdict';
import { type Body, decimal } from '../request';
import { written } from '../spotGrid/gridData';
import type { FuturesGrid } from './FuturesGrid';

const NOTHING = new SafeDecimal(0);
const { LOSS_GTE_INVESTMENT, POSITION_TOO_SMALL, REDUCE_TOO_MUCH } = ReducePositionCheckFailedReason;

/** Checks and prepares a smaller volume for all orders. The user gets the same part of the bot's money back. */
export function reducing(bot: FuturesGrid, body: Body): Verdict<WireReduceCheck> {
  const { grid, investment } = bot;
  const { plan } = grid;
  const steps = decimal(body, 'reduce_num').ceil().toNumber();
  const most = Math.max(0, plan.volume - leastOf(plan));
  const volume = Math.max(0, plan.volume - steps);
  // The part is capped at the whole: 2370 of 7110 steps are a third, while 8000 would count as 1.
  const part = new SafeDecimal(Math.min(steps, plan.volume)).div(plan.volume);
  const after = bot.outlookAfter(0, { ...plan, volume });
  const now = grid.outlook();
  // Negative when a long position shrinks, which means selling, and positive when a short one is
  // bought back.
  const change = (after.legs[0]?.amount ?? NOTHING).sub(now.amount);
  const { gain } = traded(now, change.gt(0) ? 'buy' : 'sell', change.abs(), bot.price);
  const fee = counted(change.abs().mul(bot.price).mul(CONTRACT_FEE));

  const gridProfit = counted(SafeDecimal.max(0, grid.work.profit.sub(bot.withdrawn).sub(bot.reinvested)).mul(part));
  // The rest of the total profit after the grid's own. It is negative where the total is lower
  // than the grid profit, and then lowers the payout.
  const otherProfit = counted(bot.worth().sub(bot.cost()).mul(part)).sub(gridProfit);
  const release = { volume, investment: counted(investment.mul(part)), gridProfit, otherProfit };
  const amount = release.investment.add(gridProfit).add(otherProfit).sub(fee);
  const reason = () => {
    // Zero steps pass, so a caller can ask for the maximum alone. A maximum of zero must be tested
    // before the comparison below, which would otherwise answer REDUCE_TOO_MUCH.
    if (steps === 0) return undefined;
    if (most === 0) return POSITION_TOO_SMALL;
    if (steps > most) return REDUCE_TOO_MUCH;
    return amount.lte(0) || amount.gt(after.money) ? LOSS_GTE_INVESTMENT : undefined;
  };
  const problem = reason();
  return {
    answer: {
      check_result: !problem,
      ...(problem && { reason: problem }),
      max_reduce_num: most,
      reduce_amount: written(amount),
      reduce_fee: written(fee),
      reduce_gridprofit: written(gridProfit),
      reduce_investment: written(release.investment),
      reduce_pnl: written(otherProfit),
      estimate_delta_position: written(change),
      estimate_delta_profit: written(gain),
      ...pricesBeforeAndAfter(bot, { ...after, money: after.money.sub(SafeDecimal.max(0, amount)) }),
    },
    run: () => bot.reduce({ ...release, amount }),
  };
}
