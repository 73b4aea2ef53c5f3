/*
 * Answers whether profit can be withdrawn and what a pause or its end would change, and prepares
 * the latter two. The check compares the present outlook with the one afterwards; the bot itself
 * changes only when `run` is called.
 */
import { PauseResumeType, type WirePauseCheck, type WireProfitCheck } from '@/lib/trade/wireFuturesGrid';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { Leg } from '../contractGrid/outlook';
import { pricesBeforeAndAfter, type Verdict } from '../contractGrid/verdict';
import { type Body, decimal } from '../request';
import { written } from '../spotGrid/gridData';
import type { FuturesGrid } from './FuturesGrid';

export function profitCheck(bot: FuturesGrid, body: Body): WireProfitCheck {
  const most = bot.undrawn();
  return { check_result: decimal(body, 'profit').lte(most), max_amount: written(most) };
}

/**
 * Checks and prepares a pause or its end. A paused grid keeps its position and has no open orders. With trigger prices,
 * the pause begins when the price reaches one of them.
 */
export function pausing(bot: FuturesGrid, body: Body): Verdict<WirePauseCheck> {
  const isPause = body.type !== PauseResumeType.resume;
  const low = decimal(body, 'trigger_pause_price_down');
  const high = decimal(body, 'trigger_pause_price_up');
  const isLater = low.gt(0) || high.gt(0);
  const { tick } = bot.market;
  // Keeps the orders that the price meets on its way to a trigger, since they are still executed
  // before the pause. With triggers at 57500 and 63500, a purchase at 58000 stays and one at 57000
  // goes. A trigger of zero excludes no order on its side. With neither trigger the pause is
  // immediate, so no order stays.
  const comesBefore = ({ side, price = 0 }: Leg['orders'][number]) =>
    isLater && (side === 'buy' ? tick.mul(price).gte(low) : high.isZero() || tick.mul(price).lte(high));
  const outlook = bot.outlook();
  const paused = outlook.legs.map((leg) => ({ ...leg, orders: leg.orders.filter(comesBefore) }));
  const after = isPause ? { ...outlook, legs: paused } : bot.outlookAfter(0, bot.grid.plan);
  return {
    answer: {
      check_result: bot.step === (isPause ? OrderInnerStatus.running : OrderInnerStatus.paused),
      ...pricesBeforeAndAfter(bot, after),
    },
    run() {
      if (!isPause) bot.resume();
      else if (isLater) bot.pauseAt({ low, high });
      else bot.pause();
    },
  };
}
