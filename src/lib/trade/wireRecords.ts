import type { OrderExternalStatus, OrderInnerStatus } from './wireOrderStates';
import type { ExchangeOrderSide, ExchangeOrderType } from './wireOrderTypes';

/** An amount, price or rate, usually as decimal text. Some services send numbers, and null where there is none. */
export type WireAmount = string | number | null;

/** A time in milliseconds since the epoch, unless a field says otherwise. */
export type WireTime = number | string | null;

/** A bot, as the bot services and the account websocket send it. */
export interface WireBotRecord<Data = object> {
  qv_order_id: string;
  qv_order_type: ExchangeOrderType;
  /** Data that only this type of bot has. */
  qv_order_data?: Data | null;
  user_id?: string | number | null;
  base?: string | null;
  quote?: string | null;
  exchange?: string | null;
  status?: OrderExternalStatus | null;
  create_time?: WireTime;
  close_time?: WireTime;
  key_id?: string | null;
  transfer_record?: unknown;
  note?: string | null;
  close_note?: string | null;
  copy_type?: string | null;
  copy_from?: string | null;
  /** Number of this copy among the user's copies of the same bot, from 1. */
  copy_num?: number | null;
  /** Name of the original bot, for a copy. */
  bot_name?: string | null;
  customize_name?: string | null;
  /** Id of the start of a copy, for posts about it. Only the answer that starts the copy has it. */
  action_id?: string;
  order_notification?: unknown;
}

/** Fields in the `qv_order_data` of every bot. */
export interface WireBotState {
  status?: OrderInnerStatus | null;
  /** Reason for the last change of the status: an `OrderClosedReason` for a stopped bot. */
  reason_by?: string | null;
}

/** An exchange order in the lists of open and closed orders, and in messages of the account websocket. */
export interface WireSpotOrder {
  id: string;
  datetime?: string | null;
  timestamp?: WireTime;
  last_trade_timestamp?: WireTime;
  status?: OrderExternalStatus | null;
  /** Pair as "BASE/QUOTE". */
  symbol?: string | null;
  type?: string | null;
  side?: ExchangeOrderSide | null;
  average?: WireAmount;
  price?: WireAmount;
  amount?: WireAmount;
  filled?: WireAmount;
  remaining?: WireAmount;
  cost?: WireAmount;
  trades?: unknown;
  fee?: { type?: string | null; currency?: string | null; rate?: WireAmount; cost?: WireAmount } | null;
  info?: unknown;
}

/** An exchange order that a bot placed. */
export interface WireBotExchangeOrder {
  exchange_order_id: string;
  type?: string | null;
  side?: ExchangeOrderSide | null;
  base?: string | null;
  quote?: string | null;
  symbol?: string | null;
  price?: WireAmount;
  amount?: WireAmount;
  average?: WireAmount;
  filled?: WireAmount;
  cost?: WireAmount;
  status?: OrderExternalStatus | null;
  /** Tag that a buy and its sale have in common. */
  tag?: string | number | null;
  timestamp?: WireTime;
  last_trade_timestamp?: WireTime;
  /** Time of the last trade in answers of the older services, where `last_trade_timestamp` is missing. */
  lastTradeTimestamp?: WireTime;
  fee?: WireAmount;
  fee_coin?: string | null;
  fee_in_quote?: WireAmount;
  fee_income_cost?: WireAmount;
  fee_income_coin?: string | null;
}

export interface WireOrderPair {
  sell?: WireBotExchangeOrder | null;
  buy?: WireBotExchangeOrder | null;
}

export interface WireOrderPairPage {
  next_page_token?: string | null;
  results?: WireOrderPair[] | null;
}

/** A point in the history of a bot whose coins earn staking rewards. */
export interface WireStakingPoint {
  timestamp: WireTime;
  staking_profit: WireAmount;
  total_balance: WireAmount;
  investment?: WireAmount;
  quote_price?: WireAmount;
  extra_margin?: WireAmount;
}

/** A point of a bot's profit history. */
export interface WireHistoryPoint {
  timestamp: WireTime;
  profit?: WireAmount;
  total_profit?: WireAmount;
  balance?: WireAmount;
  /** Number of pairs completed since the previous point. */
  transaction?: WireAmount;
  investment?: WireAmount;
  quote_investment?: WireAmount;
  quote_price?: WireAmount;
  price?: WireAmount;
  extra_margin?: WireAmount;
  balance_in_usdt?: WireAmount;
  total_profit_in_usdt?: WireAmount;
  base_amount?: WireAmount;
  quote_amount?: WireAmount;
  delta_grid_profit_usdt?: WireAmount;
}
