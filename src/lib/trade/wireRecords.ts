import type { OrderExternalStatus, OrderInnerStatus } from './wireOrderStates';
import type { ExchangeOrderSide, ExchangeOrderType } from './wireOrderTypes';

/** Amounts, prices and rates travel as decimal texts. Some services send numbers, and null where there is none. */
export type WireAmount = string | number | null;

/** Milliseconds since the epoch unless a field says otherwise. */
export type WireTime = number | string | null;

/** One bot, as the bot services and the account websocket deliver it. */
export interface WireBotRecord<Data = object> {
  qv_order_id: string;
  qv_order_type: ExchangeOrderType;
  /** What the bot's kind has of its own. */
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
  /** Which of its owner's copies of the same bot this is, from 1. */
  copy_num?: number | null;
  /** Of a copy, the name of its original. */
  bot_name?: string | null;
  customize_name?: string | null;
  order_notification?: unknown;
}

/** In the `qv_order_data` of every bot. */
export interface WireBotState {
  status?: OrderInnerStatus | null;
  /** Why the state last changed, an `OrderClosedReason` for a stopped bot. */
  reason_by?: string | null;
}

/** An exchange order in the lists of open orders, closed orders and pushes of the account websocket. */
export interface WireSpotOrder {
  id: string;
  datetime?: string | null;
  timestamp?: WireTime;
  last_trade_timestamp?: WireTime;
  status?: OrderExternalStatus | null;
  /** "BASE/QUOTE" */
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
  /** Pairs a buy with its sell. */
  tag?: string | number | null;
  timestamp?: WireTime;
  last_trade_timestamp?: WireTime;
  /** The same time from the older services. */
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

/** One point in the history of a bot whose coins earn interest. */
export interface WireStakingPoint {
  timestamp: WireTime;
  staking_profit: WireAmount;
  total_balance: WireAmount;
  investment?: WireAmount;
  quote_price?: WireAmount;
  extra_margin?: WireAmount;
}

/** One point of a bot's profit history. */
export interface WireHistoryPoint {
  timestamp: WireTime;
  profit?: WireAmount;
  total_profit?: WireAmount;
  balance?: WireAmount;
  /** Completed pairs since the point before. */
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
