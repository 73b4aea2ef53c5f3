/*
 * Turns the state of a rebalance bot, its deeds and its snapshots into the records that the app
 * reads. Nothing here changes the bot. Amounts go out as texts cut to the same number of places,
 * and most values that don't exist yet go out as null. Once a bot is closing, the figures kept at
 * that moment replace the live ones, for the cash as well as for each coin.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WirePortfolioSnapshot, WireRebalanceRecord } from '@/lib/trade/wireBotAnswers';
import type { WireRebalanceCoin, WireRebalanceData } from '@/lib/trade/wireBotData';
import { SmartRebalanceMode, SmartRebalanceSubType, SRRecordType } from '@/lib/trade/wireBotSettings';
import type { Position } from './Basket';
import { type Deed, isDone, type Snapshot } from './Diary';
import type { RebalanceBot } from './RebalanceBot';
import { QUOTE } from './rebalancePlan';

const PLACES = 12;
/** Status of a record whose action has changed something. Other records tell of a check that found nothing to do. */
export const DONE = 'done';
const NOTHING_DONE = 'none';

/**
 * Cuts toward zero instead of rounding, so a record never shows more than there is: 2/3 becomes
 * 0.666666666666. A missing amount is written as 0, so callers that need null must test for it
 * themselves.
 */
const written = (amount: SafeDecimal | undefined): string =>
  (amount ?? new SafeDecimal(0)).toDP(PLACES, SafeDecimal.ROUND_DOWN).toString();

/**
 * Record of a rebalance bot (`qv_order_data`). Money that belongs to no coin of the portfolio has fields of its own.
 */
export function rebalanceData(bot: RebalanceBot): WireRebalanceData {
  // The portfolio below drops the quote coin once it is deleted, while other deleted coins stay in
  // it with their mark.
  const { rule, stops, basket, closing } = bot;
  const cash = written(closing?.cash ?? basket.loose);
  return {
    // A bot with two coins can get more later.
    qv_order_sub_type: basket.live.length > 2 ? SmartRebalanceSubType.multi_coins : bot.plan.subType,
    quote_total_investment: written(bot.invested()),
    highest_investment: written(bot.highestInvestment),
    profit_withdrawn: written(bot.withdrawn),
    init_quote_amount: written(bot.plan.investment),
    current_quote_amount: cash,
    closed_quote_amount: closing ? cash : null,
    convert_into_earn_coin: bot.isSold,
    profit: written(basket.earned.sub(bot.withdrawn)),
    rebalance_record_count: bot.diary.rebalanced,
    next_rebalance_time: bot.nextLookAt || null,
    rebalance_interval: rule.mode === SmartRebalanceMode.periodic ? Number(rule.param) : 0,
    rebalance_enabled: rule.isOn,
    rebalance_trigger_type: rule.mode,
    rebalance_param: rule.param,
    user_order_name: bot.name || null,
    profit_stop_percentage: stops.profit?.toString() ?? null,
    loss_stop_percentage: stops.loss?.toString() ?? null,
    portfolio: basket.positions
      .filter(({ coin, isDeleted }) => !isDeleted || coin !== QUOTE)
      .map((position) => coinRecord(bot, position)),
  };
}

function coinRecord(bot: RebalanceBot, position: Position): WireRebalanceCoin {
  // The trigger price is kept as a number of ticks: 250000 at a tick of 0.01 is written as 2500.
  // The quote coin has no market, and so no condition.
  const { coin, market, percent, condition, first, triggeredAt, isDeleted } = position;
  // Undefined while the bot runs, and then the closed fields are null and the current amount is
  // what the bot holds.
  const closed = bot.closing?.coins.get(coin);
  return {
    qv_order_id: `${bot.origin.id}-${coin}`,
    base: coin,
    percent: percent.toString(),
    open_price: written(first?.price),
    init_price: written(first?.price),
    init_base_amount: written(first?.amount),
    current_base_amount: written(closed?.amount ?? bot.has(coin)),
    closed_price: closed ? written(closed.price) : null,
    closed_base_amount: closed ? written(closed.amount) : null,
    condition: market && condition ? market.tick.mul(condition.price).toString() : null,
    condition_direction: condition ? String(condition.direction) : null,
    trigger_time: triggeredAt || null,
    is_deleted: isDeleted,
  };
}

export function deedRecord(deed: Deed): WireRebalanceRecord {
  const { id, at, type, orders, moved, given = [] } = deed;
  const trades = orders.map(({ market, side, filled, cost }) => {
    // An order counts its filled amount in lots: 500 filled at a lot of 0.001 are 0.5 coins, and a
    // cost of 1000 then gives an average of 2000.
    const amount = market.lot.mul(filled);
    return { base: market.base.code, side, amount: written(amount), average: written(cost.div(amount)) };
  });
  // Coins that were handed out without a trade have no average price. The default of an empty list
  // covers deeds that gave nothing.
  const gifts = given.map(({ coin, amount }) => ({
    base: coin,
    side: SRRecordType.allocateOut,
    amount: written(amount),
  }));
  const detail = [...trades, ...gifts].map((each) => ({ rebalance_record_id: id, ...each }));
  return {
    rebalance_record_id: id,
    create_time: at,
    status: isDone(deed) ? DONE : NOTHING_DONE,
    type,
    adjust_investment_amount: moved ? written(moved.amount) : null,
    adjust_investment_nominal_amount: moved ? written(moved.wanted) : null,
    detail: detail.length > 0 ? detail : null,
  };
}

export function snapshotRecord({ at, cash, coins }: Snapshot, index: number): WirePortfolioSnapshot {
  // The number is the place in the diary, because the caller maps before it reverses. The first
  // snapshot stays "1" although it is answered last; the other way round, each new snapshot would
  // renumber the earlier ones.
  const snapshot_id = String(index + 1);
  return {
    snapshot_id,
    quote: QUOTE,
    current_quote_amount: written(cash),
    create_time: at,
    portfolio: coins.map(({ coin, percent, price, amount, isDeleted }) => ({
      snapshot_id,
      base: coin,
      percent: percent.toString(),
      price: written(price),
      current_base_amount: written(amount),
      is_deleted: isDeleted,
    })),
  };
}
