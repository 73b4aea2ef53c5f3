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
  share_mode?: string;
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
