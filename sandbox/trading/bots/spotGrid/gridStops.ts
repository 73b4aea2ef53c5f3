/*
 * Translates the stops of a grid's plan into prices to watch, each with a direction, a delay, a
 * reason and a way of closing. A stop given as a profit is first converted into a price from the
 * bot's present coins, so the list must be built again when these change.
 */
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { type BotOrderCloseModel, GridFuturesTrend, GridStopType } from '@/lib/trade/wireBotSettings';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import type { StopOrder } from '../StopWatch';
import type { SpotGrid } from './SpotGrid';
import type { Stop } from './spotPlan';

export interface GridStop extends Omit<StopOrder, 'act'> {
  readonly reason: OrderClosedReason;
  readonly model: BotOrderCloseModel;
}

/** Prices at which the grid ends by itself. */
export function stopOrders(bot: SpotGrid): GridStop[] {
  const { profitStop, lossStop, trend, closeModels } = bot.plan;
  const isShort = trend === GridFuturesTrend.short;
  // Returns a list so that a missing stop, or a price that is undefined or not above 0, simply
  // adds nothing.
  const at = (stop: Stop | undefined, reason: 'profit_stop' | 'loss_stop', price?: SafeDecimal, upwards = false) =>
    stop && price?.gt(0)
      ? [{ price, upwards, delay: stop.delay, reason, model: closeModels[`close_sell_model_${reason}`] }]
      : [];
  // A short grid gains when the price falls, so its two main stops swap directions. The high price
  // of a loss stop is reached upwards for every trend.
  return [
    ...at(profitStop, OrderClosedReason.profitStop, stopPrice(bot, profitStop), !isShort),
    ...at(lossStop, OrderClosedReason.lossStop, stopPrice(bot, lossStop), isShort),
    ...at(lossStop, OrderClosedReason.lossStop, lossStop?.high, true),
  ];
}

/**
 * Price at which a stop is reached. For a stop that is a profit, this price changes with the coins that the bot has.
 */
function stopPrice(bot: SpotGrid, stop: Stop | undefined): SafeDecimal | undefined {
  if (!stop || stop.type === GridStopType.price || stop.type === GridStopType.price_limit) return stop?.value;
  // Without base coins the price has no effect on the bot's worth, and the division below would
  // fail.
  if (bot.baseAmount.isZero()) return undefined;
  const profit = stop.type === GridStopType.profit_ratio ? stop.value.mul(bot.invested()) : stop.value;
  // Solves base × price + quote = invested + profit. With 1000 invested, a ratio of 0.1, 300 quote
  // coins and 4 base coins, the price is (1000 + 100 - 300) / 4 = 200.
  return bot.invested().add(profit).sub(bot.quoteAmount).div(bot.baseAmount);
}
