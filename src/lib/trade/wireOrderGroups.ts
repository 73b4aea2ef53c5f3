import type { ExchangeOrderType } from './wireOrderTypes';
import type { WireAmount, WireTime } from './wireRecords';

/** One of the bots in a group. */
export interface WireSubOrder {
  qv_order_id: string;
  start_time: WireTime;
  /** Its own quote coin. */
  quote: string;
  /** "open" while it runs. */
  order_status?: string;
  /** In the group's quote coin, as is the group's own. */
  quote_type_investment: WireAmount;
  /** What it holds, and its futures positions. */
  current_portfolio_list?: { base: string; amount: WireAmount }[] | null;
  position_list?: { base: string; qty: WireAmount; avg_price: WireAmount }[] | null;
  /** Margin that was added on its way. */
  dynamic_margin?: WireAmount | null;
  /** What its quote coin cost in the group's when it began; 0 or nothing when both are the same. */
  open_quote_price?: WireAmount | null;
}

/** `order_group` */
export interface WireOrderGroup {
  group_id: string;
  name: string;
  quote_type: string;
  quote_type_investment: WireAmount;
  order_nums?: number;
  create_time: WireTime;
  state: string;
  /** "user" when absent. */
  create_from?: string | null;
  group_detail_hidden?: boolean | null;
  current_portfolio_list?: { base: string; amount: WireAmount }[] | null;
  position_list?: { base: string; qty: WireAmount; avg_price: WireAmount }[] | null;
  group_sub_order_types?: string[] | null;
  group_sub_types?: ExchangeOrderType[] | null;
  sub_order_list?: WireSubOrder[] | null;
}

/** The orders in which a copy bot's followers can be listed. */
export const CopyBotOrderFollowersListSortType = {
  time_asc: 'time_asc',
  time_desc: 'time_desc',
  amount_asc: 'amount_asc',
  amount_desc: 'amount_desc',
  profit_asc: 'profit_asc',
  profit_desc: 'profit_desc',
} as const;
export type CopyBotOrderFollowersListSortType = keyof typeof CopyBotOrderFollowersListSortType;

/** What has happened to a copy bot, or to one of the bots that it runs. */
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

/** Why it has. */
export const CopyBotOrderOperationReasonByType = {
  FOLLOW_KOL: 'follow_kol',
  USER_CANCEL: 'user_cancel',
  LOSS_STOP: 'loss_stop',
  PROFIT_STOP: 'profit_stop',
} as const;
export type CopyBotOrderOperationReasonByType =
  (typeof CopyBotOrderOperationReasonByType)[keyof typeof CopyBotOrderOperationReasonByType];

/**
 * How the expert gets a part of the profit: of each bot's, or with a water line only of what lies above the highest
 * profit so far. Without a mode it is the simple one.
 */
export const CopyBotOrderShareModeType = { simple: 'simple', water_line: 'water_line' } as const;
export type CopyBotOrderShareModeType = keyof typeof CopyBotOrderShareModeType;

/** Closing several at once. */
export const CopyBotOrderBatchCloseType = { all: 'all', fixed: 'fixed' } as const;
export type CopyBotOrderBatchCloseType = keyof typeof CopyBotOrderBatchCloseType;

/** `copy_bot`: follows whatever an expert does, with a budget of its own. */
export interface WireFollowingBot {
  /** The budget. */
  quote_investment: WireAmount;
  /** What its bots have earned that have ended. */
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
  /** The bots that run. */
  group_info?: WireOrderGroup | null;
}
