import type { ExchangeOrderType } from './wireOrderTypes';
import type { WireAmount, WireTime } from './wireRecords';

/** A bot in a group of bots. */
export interface WireSubOrder {
  qv_order_id: string;
  start_time: WireTime;
  /** Quote coin of the bot, which can differ from the group's. */
  quote: string;
  /** "open" while the bot runs. */
  order_status?: string;
  /** Investment of the bot, in the group's quote coin. */
  quote_type_investment: WireAmount;
  /** Coins that the bot holds. `position_list` are its futures positions. */
  current_portfolio_list?: { base: string; amount: WireAmount }[] | null;
  position_list?: { base: string; qty: WireAmount; avg_price: WireAmount }[] | null;
  /** Margin that was added to the running bot. */
  dynamic_margin?: WireAmount | null;
  /**
   * Price of the bot's quote coin in the group's quote coin when the bot started; 0 or nothing when both coins are the
   * same.
   */
  open_quote_price?: WireAmount | null;
}

/** Data of `order_group` records: bots that share one investment. */
export interface WireOrderGroup {
  group_id: string;
  name: string;
  quote_type: string;
  quote_type_investment: WireAmount;
  order_nums?: number;
  create_time: WireTime;
  state: string;
  /** Creator of the group; absent for "user". */
  create_from?: string | null;
  group_detail_hidden?: boolean | null;
  current_portfolio_list?: { base: string; amount: WireAmount }[] | null;
  position_list?: { base: string; qty: WireAmount; avg_price: WireAmount }[] | null;
  group_sub_order_types?: string[] | null;
  group_sub_types?: ExchangeOrderType[] | null;
  sub_order_list?: WireSubOrder[] | null;
}

export const CopyBotOrderFollowersListSortType = {
  time_asc: 'time_asc',
  time_desc: 'time_desc',
  amount_asc: 'amount_asc',
  amount_desc: 'amount_desc',
  profit_asc: 'profit_asc',
  profit_desc: 'profit_desc',
} as const;
export type CopyBotOrderFollowersListSortType = keyof typeof CopyBotOrderFollowersListSortType;

/** Events of a copy bot, or of one of the bots that it runs. */
export const CopyBotOrderOperationType = {
  ORDER_OPEN: 'order_open',
  INVEST_IN: 'invest_in',
  INVEST_OUT: 'invest_out',
  ORDER_CLOSE: 'order_close',
  SUB_ORDER_OPEN: 'sub_order_open',
  SUB_ORDER_CLOSE: 'sub_order_close',
  SUB_ORDER_MARGIN_IN: 'sub_order_margin_in',
  SUB_ORDER_MARGIN_OUT: 'sub_order_margin_out',
  SUB_ORDER_INVEST_IN: 'sub_order_invest_in',
  SUB_ORDER_INVEST_OUT: 'sub_order_invest_out',
} as const;
export type CopyBotOrderOperationType = (typeof CopyBotOrderOperationType)[keyof typeof CopyBotOrderOperationType];

/** Reasons for events of a copy bot. */
export const CopyBotOrderOperationReasonByType = {
  FOLLOW_KOL: 'follow_kol',
  USER_CANCEL: 'user_cancel',
  LOSS_STOP: 'loss_stop',
  PROFIT_STOP: 'profit_stop',
} as const;
export type CopyBotOrderOperationReasonByType =
  (typeof CopyBotOrderOperationReasonByType)[keyof typeof CopyBotOrderOperationReasonByType];

/**
 * Ways to share profit with the expert: a part of each bot's profit, or with a water line only a part of what lies
 * above the highest profit so far. Without a mode the simple way holds.
 */
export const CopyBotOrderShareModeType = { simple: 'simple', water_line: 'water_line' } as const;
export type CopyBotOrderShareModeType = keyof typeof CopyBotOrderShareModeType;

/** Bots to stop at once: all of them, or chosen ones. */
export const CopyBotOrderBatchCloseType = { all: 'all', fixed: 'fixed' } as const;
export type CopyBotOrderBatchCloseType = keyof typeof CopyBotOrderBatchCloseType;

/** Data of `copy_bot` bots, which copy every trade of an expert with a budget of their own. */
export interface WireFollowingBot {
  /** Budget of the bot. */
  quote_investment: WireAmount;
  /** Profit of bots that have ended. */
  close_profit?: WireAmount | null;
  running_order_count?: number;
  running_order_quote_investment?: WireAmount | null;
  quote_amount?: WireAmount;
  status?: string;
  follow_type?: string;
  share_ratio?: WireAmount;
  share_mode?: CopyBotOrderShareModeType;
  received_share_profit?: WireAmount;
  given_share_profit?: WireAmount;
  profit_stop_type?: string;
  profit_stop?: WireAmount | null;
  loss_stop_type?: string;
  loss_stop?: WireAmount | null;
  kol_avatar?: string;
  kol_nickname?: string;
  single_fix_amount?: WireAmount;
  min_investment_select?: boolean;
  running_action?: string;
  /** Bots that are running now. */
  group_info?: WireOrderGroup | null;
}
