import type { BotOrderCloseModel, GridStopType } from './wireBotSettings';
import type { ExchangeOrderType } from './wireOrderTypes';
import type { WireAmount, WireBotExchangeOrder, WireBotRecord, WireTime } from './wireRecords';

/** Lists come in pages; an empty token ends them. */
export interface WirePage<T> {
  next_page_token?: string | null;
  results?: T[] | null;
}

export interface WireBotCount {
  qv_order_type: ExchangeOrderType;
  num: number;
}

/** A bot with the counts of its exchange orders. The first grids keep theirs inside `qv_order_data`. */
export interface WireBotDetail
  extends WireBotRecord<{ exchange_order_count?: number; closed_exchange_order_count?: number }> {
  exchange_open_orders_count?: number;
  placed_exchange_order_count?: number;
}

/** One of a bot's prices at which something happens. */
export interface WireTriggerItem {
  type: string;
  direction?: number;
  price?: WireAmount;
  stop_high_price?: WireAmount;
  stop_type?: GridStopType;
  stop_delay?: number | string;
}

/** A change of a grid's position. */
export interface WirePositionRecord {
  qv_order_id: string;
  type: string;
  create_time: WireTime;
  invest_amount?: WireAmount;
  invest_coin?: string;
  base_amount?: WireAmount;
  quote_amount?: WireAmount;
  avg_price?: WireAmount;
  profit?: WireAmount;
  amount?: WireAmount;
}

export interface WireMovingGridOption {
  moving_indicator_type?: string | null;
  moving_indicator_interval?: string | null;
  moving_indicator_param?: WireAmount;
  moving_trailing_up_param?: WireAmount;
}

/** What a bot does with its coins when it is closed by hand, by its profit stop and by its loss stop. */
export interface WireCloseModels {
  close_sell_model?: BotOrderCloseModel;
  close_sell_model_profit_stop?: BotOrderCloseModel;
  close_sell_model_loss_stop?: BotOrderCloseModel;
}

/** A bot that its owner has shared by link. */
export interface WireSharedBot {
  qv_order_id: string;
  qv_order: WireBotRecord;
}

/** What the bots of each type hold, in US dollars, by the type's word. */
export type WireBotBalances = Partial<Record<ExchangeOrderType, WireAmount>>;

export interface WireOrderPages extends WirePage<WireBotExchangeOrder> {
  previous_page_token?: string | null;
}

/** What a bot has of its own in the spot account. */
export interface WireStrategyBalance {
  strategy_id: string;
  strategy_tag: number;
  balances: { coin: string; free: WireAmount; frozen: WireAmount }[];
}
