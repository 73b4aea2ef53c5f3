/*
 * Turns the state of a martingale bot and its rounds into the records that requests answer with.
 * `martingaleData` describes the whole bot, with its single coin as the only portfolio entry, and
 * `roundRecord` describes one round with its orders. Both only read, and both turn prices kept as
 * whole price steps into decimal texts by multiplying them by the market's tick.
 */
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireMartingaleData } from '@/lib/trade/wireBotData';
import { MartingaleSubType } from '@/lib/trade/wireBotSettings';
import type { WireMartingaleRound } from '@/lib/trade/wireMartingale';
import { botOrderRecord } from '../../records';
import { text } from '../request';
import type { MartingaleBot } from './MartingaleBot';
import type { Round } from './Round';

const PLACES = 12;
const PASSED_ON = ['price_scale_param', 'volume_scale', 'signal_type', 'signal_param'];
const TRAILING = ['price_scale_trailing_percentage', 'take_profit_trailing_percentage'];

/**
 * Rounds down, so a record never shows more than the bot has. A missing amount becomes '0', as
 * with the sale price when there is no round.
 */
const written = (amount: SafeDecimal | undefined): string =>
  (amount ?? new SafeDecimal(0)).toDP(PLACES, SafeDecimal.ROUND_DOWN).toString();

/** Record of a martingale bot (`qv_order_data`): amounts, prices and ratios are decimal texts. */
export function martingaleData(bot: MartingaleBot): WireMartingaleData {
  // `closing` is unset until the bot has closed; the `closed_` fields are null up to then.
  const { plan, market, closing, range, stops, round, rounds } = bot;
  // A missing limit and a limit of zero both read '0' here, unlike in `roundRecord`, where a
  // missing price is null.
  const price = (steps: number | undefined) => (steps ? market.tick.mul(steps).toString() : '0');
  const over = rounds.filter(({ isOver }) => isOver);
  // Appears twice in the answer, for the bot and for its coin. Only rounds that are over count:
  // with round 1 finished and round 2 running, `round_count` is 1 and `current_round` is 2.
  const counts = {
    round_count: over.length,
    current_round: round?.number ?? 0,
    current_round_sell_price: written(round?.salePrice),
  };
  // Loss stops are kept as positive fractions but shown as negative ones, so 0.05 becomes '-0.05'.
  const loss = (fraction: SafeDecimal | undefined) => (fraction ? new SafeDecimal(0).sub(fraction).toString() : null);
  // These settings are handed back in the words of the request. The trailing ones appear only for
  // bots that follow the price.
  const words = plan.subType === MartingaleSubType.smart_trade ? [...PASSED_ON, ...TRAILING] : PASSED_ON;
  return {
    sub_order_type: plan.subType,
    quote_total_investment: written(bot.invested()),
    highest_investment: written(bot.highestInvestment),
    profit_withdrawn: written(bot.withdrawn),
    current_quote_amount: written(bot.quoteAmount),
    closed_quote_amount: closing ? written(closing.quote) : null,
    convert_into_earn_coin: closing?.isSold ?? false,
    profit: written(bot.earned.sub(bot.withdrawn)),
    ...counts,
    current_round_base: market.base.code,
    round_count_24h: over.filter(({ endedAt }) => endedAt > bot.now() - DAY).length,
    stop_profit_percentage: stops.profit?.toString() ?? null,
    stop_loss_percentage: loss(stops.loss),
    unrealized_stop_loss_percentage: loss(stops.unrealizedLoss),
    is_multi: false,
    required_investment: written(bot.least),
    max_active_coins: 1,
    portfolio: [
      {
        ...Object.fromEntries(words.map((name) => [name, text(plan.words, name) || null])),
        ...counts,
        qv_order_id: bot.origin.id,
        base: market.base.code,
        current_base_amount: written(bot.baseAmount),
        closed_price: closing ? written(closing.price) : null,
        closed_base_amount: closing ? written(closing.baseBefore) : null,
        is_deleted: false,
        safety_orders: plan.safetyBuys.length,
        max_active_safety_orders: plan.safetyBuys.length,
        price_scale_type: plan.scaleType,
        take_profit_ratio: plan.takeProfit.toString(),
        condition: plan.condition ? price(plan.condition.price) : null,
        condition_direction: plan.condition ? String(plan.condition.direction) : null,
        trigger_time: bot.triggeredAt || null,
        stop_scaling_price: price(range.top),
        stop_scaling_price_bottom: price(range.bottom),
      },
    ],
  };
}

/**
 * A canceled order that was partly filled is reported as closed, because its coins or money still
 * count in the round.
 */
export function roundRecord({ market }: MartingaleBot, round: Round): WireMartingaleRound {
  const { buyTrail, saleTrail, change } = round;
  const price = (steps: number | undefined) => (steps === undefined ? null : market.tick.mul(steps).toString());
  // The trigger is shown only once the price has reached it and the trail has a best price. In a
  // round that waits for 58805.88, the field stays null until the market has fallen that far.
  const trigger = (trail: Round['buyTrail']) => price(trail?.best === undefined ? undefined : trail.trigger);
  return {
    // Leaves out sales that were canceled for a new one before anything was sold.
    exchange_orders: round.orders
      .filter(({ status, filled }) => status !== 'canceled' || filled > 0)
      .map((order) => ({
        ...botOrderRecord(order),
        ...(order.status === 'canceled' && { status: 'closed' as const }),
      })),
    round: round.number,
    base: market.base.code,
    start_time: round.startedAt,
    finish_time: round.endedAt || null,
    status: round.status,
    adjust_investment: change.type,
    adjust_investment_amount: change.moved.toString(),
    adjust_investment_nominal_amount: change.asked.toString(),
    take_profit_trailing_max_price: price(saleTrail?.best),
    price_scale_trailing_min_price: price(buyTrail?.best),
    take_profit_trigger_price: trigger(saleTrail),
    price_scale_trigger_price: trigger(buyTrail),
  };
}
