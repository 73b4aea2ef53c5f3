/*
 * Converts two related records: a group of bots that share an investment, and a bot that follows
 * an expert and may carry such a group inside it. Both start from a copy of the server's fields
 * and overwrite those that need a number, a list or a default. Totals that depend on prices start
 * as `NOT_KNOWN`.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireFollowingBot, WireOrderGroup, WireSubOrder } from '../wireOrderGroups';
import type { WireBotRecord } from '../wireRecords';
import { botData } from './botFacts';
import { NOT_KNOWN, noProfitYet } from './noProfitYet';
import { listOf, numberOf } from './readWire';

/**
 * The spread has to come first: the parsed fields reuse the server's names and replace its raw
 * values.
 */
const convertSubOrder = (order: WireSubOrder) => ({
  ...order,
  start_time: numberOf(order.start_time),
  quote_type_investment: numberOf(order.quote_type_investment),
  current_portfolio_list: listOf(order.current_portfolio_list),
  position_list: listOf(order.position_list),
  dynamic_margin: numberOf(order.dynamic_margin),
  open_quote_price: numberOf(order.open_quote_price),
  totalProfit: NOT_KNOWN,
  positionValue: NOT_KNOWN,
});

/**
 * Groups reach this from both converters below, on their own or as the `group_info` of a following
 * bot, so a change here shows in both.
 */
const convertGroup = (group: WireOrderGroup) => ({
  ...group,
  quote_type_investment: numberOf(group.quote_type_investment),
  create_from: group.create_from ?? 'user',
  group_detail_hidden: group.group_detail_hidden ?? false,
  current_portfolio_list: listOf(group.current_portfolio_list),
  position_list: listOf(group.position_list),
  group_sub_order_types: listOf(group.group_sub_order_types),
  group_sub_types: listOf(group.group_sub_types),
  sub_order_list: listOf(group.sub_order_list).map(convertSubOrder),
  totalProfit: NOT_KNOWN,
  totalProfitPercent: NOT_KNOWN,
  positiveSubOrderTotalProfit: NOT_KNOWN,
  negativeSubOrderTotalProfit: NOT_KNOWN,
  positionValue: NOT_KNOWN,
});

/** Bots of several types that share one investment. */
export type GroupRecord = ReturnType<typeof convertGroup>;

/**
 * Unlike the following bot, a group is its own record data, with nothing added around it.
 */
export const _convertGroupOrderInfo = (record: WireBotRecord<WireOrderGroup>): GroupRecord =>
  convertGroup(botData(record) as WireOrderGroup);

export function _convertCopyBotOrder(record: WireBotRecord<WireFollowingBot>) {
  const data = botData(record) as WireFollowingBot;
  const budget = new SafeDecimal(data.quote_investment);
  // Closed profit enlarges the budget and running bots use it up. With a budget of 1000, a closed
  // profit of 50 and 600 in running bots, 450 is left. With 1100 running the sum is -50, which the
  // result raises to 0.
  const free = budget.add(data.close_profit).sub(data.running_order_quote_investment);
  return {
    ...data,
    quote_investment: budget.toNumber(),
    close_profit: numberOf(data.close_profit),
    running_order_quote_investment: numberOf(data.running_order_quote_investment),
    /** The part of the budget that is left for more bots. */
    usable_quote_amount: SafeDecimal.max(0, free).toNumber(),
    /** Profit of the bots that have ended. */
    gridProfit: NOT_KNOWN,
    gridProfitPercent: NOT_KNOWN,
    ...noProfitYet(),
    group_info: data.group_info ? convertGroup(data.group_info) : undefined,
  };
}

/** A bot that copies every trade of an expert. */
export type FollowingBotRecord = ReturnType<typeof _convertCopyBotOrder>;
